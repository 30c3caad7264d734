@echo off
rem Starts the installed version, and again when the program has asked for a restart.
:start
set /p version=<"%~dp0current"
"%~dp0versions\%version%\node.exe" "%~dp0versions\%version%\build\host\main.js"
if %errorlevel% equ 75 goto start
