import styles from './ComingSoonScreen.module.css';

/** Holds the place of the section for children. */
export default function ComingSoonScreen() {
  return (
    <div className={styles.page}>
      <img src="/youth-coming-soon.png" alt="Kids Section Coming Soon" />
    </div>
  );
}
