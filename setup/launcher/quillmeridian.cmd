@echo off
rem Starts the installed version, and again when the program has asked for a restart. A new version
rem that fails on its first start gives way to the one before it.
setlocal
set "named=%NODE_EXTRA_CA_CERTS%"
set "both=%LOCALAPPDATA%\quillmeridian-authorities.pem"
:newest
set /p version=<"%~dp0current"
:start
set "program=%~dp0versions\%version%"
set "own=%program%\authorities.pem"
set "NODE_EXTRA_CA_CERTS=%own%"
rem Node.js takes one file of authorities: where this computer has named its own, both go into one.
if exist "%named%" (
  (type "%own%" & echo. & type "%named%") >"%both%" 2>nul && set "NODE_EXTRA_CA_CERTS=%both%"
)
"%program%\node.exe" "%program%\build\host\main.js"
set "status=%errorlevel%"
if %status% equ 75 goto newest
if %status% equ 0 exit /b 0
set /p newest=<"%~dp0current"
if not "%version%"=="%newest%" exit /b %status%
if not exist "%~dp0previous" exit /b %status%
set /p previous=<"%~dp0previous"
if "%version%"=="%previous%" exit /b %status%
set "version=%previous%"
rem Where the files are another user's, they stay as they are.
(>"%~dp0failed" echo %newest%) 2>nul && move /y "%~dp0previous" "%~dp0current" >nul 2>nul
goto start
