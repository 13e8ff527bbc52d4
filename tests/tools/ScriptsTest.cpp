/*
 * Tests the shell scripts that start, set up and build the game by what they print, their exit
 * codes and the files they leave. SetUp copies the three scripts into a temporary folder, and each
 * test adds the commands they call as tiny shell scripts of known behaviour. Run puts the folder's
 * bin before the system's PATH, so these are found first, and applies the environment that a test
 * has put into settings. Output and errors of the last run are kept together in said.
 */
#include <QDir>
#include <QFile>
#include <QProcess>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <gmock/gmock.h>

// ./play, tools/setup and tools/build as they are, in a checkout whose other parts are played by one line each.
class Scripts : public testing::Test {
protected:
    // Copies, so a test can replace one of them, as the first test does with setup and build,
    // without touching the source.
    void SetUp() override
    {
        for (const char *script : {"play", "tools/setup", "tools/build"}) {
            QFile file(QString(SOURCE_DIR) + '/' + script);
            ASSERT_TRUE(file.open(QIODevice::ReadOnly));
            Write(script, file.readAll());
        }
    }
    // Makes every file executable, lists and caches too, so one helper serves for both commands
    // and data. A file that exists is replaced.
    void Write(const QString &file, const QByteArray &text)
    {
        const QString path = folder.filePath(file);
        QDir().mkpath(QFileInfo(path).path());
        QFile script(path);
        ASSERT_TRUE(script.open(QIODevice::WriteOnly));
        script.write(text);
        script.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    }
    int Run(const QString &script, const QStringList &arguments = {})
    {
        QProcess shell;
        shell.setProcessChannelMode(QProcess::MergedChannels);
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        // Set before the settings are applied, so a test that has a PATH of its own there replaces
        // this one altogether.
        environment.insert("PATH", folder.filePath("bin") + ':' + environment.value("PATH"));
        for (const auto &[name, value] : settings.asKeyValueRange()) environment.insert(name, value);
        shell.setProcessEnvironment(environment);
        shell.start(folder.filePath(script), arguments);
        shell.waitForFinished(-1);
        // Trimmed, so the expected texts need no line end.
        said = QString::fromUtf8(shell.readAll()).trimmed().toStdString();
        return shell.exitCode();
    }
    QTemporaryDir folder;
    QMap<QString, QString> settings;
    std::string said;
};

TEST_F(Scripts, PlayStartsTheBuiltGameWhereItCantInstallButNotWhereABuildFails)
{
    // The first answers --help with success and no output, so a mere trial of whether the game
    // starts leaves nothing in said. The second ends with 127, as a shell does for a program it
    // can't find.
    const char *runs = "#!/bin/sh\n[ \"$1\" = --help ] || echo \"plays $*\"", *ofAnotherSystem = "#!/bin/sh\nexit 127";
    // Setup and Build are the bodies of the two scripts. A failed setup still lets a game that
    // runs be started, with a note; a failed build doesn't, though a built game is there. The last
    // case sends the interrupt to the parent, ./play itself, whose code is then 128 + 2 = 130.
    const struct {
        const char *Setup, *Build, *Game;
        int Status;
        const char *Says;
    } cases[] = {
        {"true", "true", runs, 0, "plays --seed 5"},
        {"echo offline; exit 1", "true", runs, 0,
            "offline\nStarting the game as it was last built: not all that a new build needs is there.\nplays --seed "
            "5"},
        {"echo offline; exit 1", "true", ofAnotherSystem, 1, "offline"},
        {"true", "echo effect.csv:2: wrong; exit 1", runs, 1, "effect.csv:2: wrong"},
        {"kill -INT $PPID; exit 1", "true", runs, 130, ""},  // Ctrl+C
    };
    for (const auto &each : cases) {
        Write("tools/setup", QByteArray("#!/bin/sh\n") + each.Setup);
        Write("tools/build", QByteArray("#!/bin/sh\n") + each.Build);
        Write("build/cindervaults", each.Game);
        EXPECT_EQ(Run("play", {"--seed", "5"}), each.Status) << each.Says;
        EXPECT_EQ(said, each.Says);
    }
}

TEST_F(Scripts, SetupWaitsWhileTheDesktopUpdatesItselfAndForNothingElse)
{
    Write("tools/packages.txt", "hello\n");
    // Empty scripts succeed and say nothing: dpkg-query thus reports no package as installed, and
    // sleep makes the ten minutes pass at once.
    for (const char *silent : {"tools/fetch-icons", "bin/dpkg-query", "bin/npm", "bin/sleep"})
        Write(silent, "#!/bin/sh");
    Write("bin/apt-cache", "#!/bin/sh\necho hello");
    Write("bin/sudo", "#!/bin/sh\nexec \"$@\"");
    // Each command fails the first time.
    const QByteArray apt = "#!/bin/sh\n[ $LC_ALL = C ] && mkdir \"$0.$2\" 2>/dev/null || exec echo $2\n";
    // The folder made beside the script is its memory: the first "update" creates apt-get.update
    // and fails with the lock, the second finds it and just prints "update". The same goes for
    // "install". Where LC_ALL isn't C it prints at once, and the waits expected below would be
    // missing.
    Write("bin/apt-get", apt + "echo 'E: Could not get lock X.' >&2; exit 100");
    EXPECT_EQ(Run("tools/setup"), 0);
    const std::string wait = "Another program is updating packages. Waiting for it, ten minutes at most.\n"
                             "E: Could not get lock X.\n";
    EXPECT_EQ(said, wait + "update\nInstalling: hello\n" + wait + "install");

    // Only the mark of install goes, so update succeeds at once and install fails again, this time
    // for a reason that waiting doesn't mend.
    QDir(folder.filePath("bin/apt-get.install")).removeRecursively();
    Write("bin/apt-get", apt + "echo 'E: The disk is full.' >&2; exit 100");
    EXPECT_NE(Run("tools/setup"), 0);
    EXPECT_EQ(said, "update\nInstalling: hello\nE: The disk is full.");
}

TEST_F(Scripts, SetupSaysWhatToInstallWhereItIsNoDebian)
{
    // The only two programs the script will find. With apt-get out of reach the machine looks like
    // another system, even where the tests run on Debian.
    QDir(folder.path()).mkdir("bin");
    for (const QString program : {"bash", "dirname"})
        ASSERT_TRUE(QFile::link(QStandardPaths::findExecutable(program), folder.filePath("bin/" + program)));
    settings["PATH"] = folder.filePath("bin");
    EXPECT_EQ(Run("tools/setup"), 1);
    EXPECT_EQ(said, "This isn't Debian. Install what tools/packages.txt names, then build with: tools/build build "
                    "cindervaults");
}

TEST_F(Scripts, PlayWithSudoIsForServersAndForWhoHasASaveThere)
{
    for (const char *silent : {"tools/setup", "tools/build"}) Write(silent, "#!/bin/sh");
    Write("build/cindervaults", "#!/bin/sh\necho plays");
    // Lets the script believe that root runs it.
    Write("bin/id", "#!/bin/sh\necho 0");
    Write("bin/stat", "#!/bin/sh\necho ann");
    // Keeps a save that the tester may really have out of the result.
    settings["XDG_DATA_HOME"] = folder.filePath("share");
    settings["SUDO_USER"] = "ann";
    EXPECT_EQ(Run("play"), 1);
    EXPECT_EQ(said, "Please start it without sudo: it asks for admin rights itself, and with sudo your save would be "
                    "root's.");
    // Three ways past the refusal: a server without a screen, a root who hasn't come from another
    // user, and a save that is there already. The save is written last, as it would let the first
    // call through too.
    EXPECT_EQ(Run("play", {"--headless"}), 0);
    settings["SUDO_USER"] = "root";
    EXPECT_EQ(Run("play"), 0);
    settings["SUDO_USER"] = "ann";
    Write("share/cindervaults/preferences", "");
    EXPECT_EQ(Run("play"), 0) << said;
}

TEST_F(Scripts, AFolderIsConfiguredAgainWhereItNoLongerFitsAndKeepsItsOptionsAndOtherFiles)
{
    // Prints its arguments, so the log of the build shows which options it was configured with.
    Write("bin/cmake", "#!/bin/sh\necho \"$@\"");
    Write("icons", "");
    const QByteArray icons = folder.filePath("icons").toUtf8();
    const QByteArray shell = QStandardPaths::findExecutable("sh").toUtf8();
    // Compiler, Generator and Icons go into the cache, Asked onto the command line. IsKept says
    // whether build.ninja survives. Configured is what follows "-G Ninja" in the log; null means
    // that nothing was configured, an empty text that it happened without options. An option that
    // only repeats the cache, such as QUICK=ON or the compiler by its short name, asks for nothing
    // new. Where the folder is emptied, the cached QUICK is handed over again, before what was
    // asked.
    const struct {
        QByteArray Compiler, Generator, Icons;
        const char *Asked;
        bool IsKept;
        const char *Configured;  // with these options, or not at all
    } cases[] = {
        // clang-format off
        {shell, "Ninja", icons, "", true, nullptr},
        {"/usr/bin/gone", "Ninja", icons, "", false, "-DQUICK:BOOL=ON"},
        {shell, "Unix Makefiles", icons, "", false, "-DQUICK:BOOL=ON"},
        {shell, "Ninja", "/root/of/another", "", true, ""},
        {shell, "Ninja", icons, "-DQUICK=ON", true, nullptr},
        {shell, "Ninja", icons, "-DCMAKE_CXX_COMPILER=sh", true, nullptr},
        {shell, "Ninja", icons, "-DQUICK=OFF", true, "-DQUICK=OFF"},
        {shell, "Ninja", icons, "-DCMAKE_BUILD_TYPE=Debug", true, "-DCMAKE_BUILD_TYPE=Debug"},
        {"/usr/bin/gone", "Ninja", icons, "-DQUICK=OFF", false, "-DQUICK:BOOL=ON -DQUICK=OFF"},  // the last one counts
        // clang-format on
    };
    for (const auto &each : cases) {
        SCOPED_TRACE((each.Compiler + ' ' + each.Generator + ' ' + each.Icons + ' ' + each.Asked).toStdString());
        Write("build/save/preferences", "");
        Write("build/build.ninja", "");
        // Names this very checkout as its source, so only the three varied entries can make the
        // folder unfit.
        Write("build/CMakeCache.txt",
            "CMAKE_PROJECT_NAME:STATIC=Cindervaults\nQUICK:BOOL=ON\nCMAKE_HOME_DIRECTORY:INTERNAL="
                + folder.path().toUtf8() + "\nCMAKE_CXX_COMPILER:STRING=" + each.Compiler
                + "\nCMAKE_GENERATOR:INTERNAL=" + each.Generator + "\nICONS:INTERNAL=" + each.Icons + '\n');
        QFile log(folder.filePath("build.log"));
        // A log left by the case before would look like a new configuration.
        log.remove();
        // Skipping empty parts keeps an empty Asked from becoming an empty argument.
        EXPECT_EQ(Run("tools/build", QStringList{"build"} + QString(each.Asked).split(' ', Qt::SkipEmptyParts)), 0)
            << said;
        EXPECT_TRUE(QFile::exists(folder.filePath("build/save/preferences")));
        EXPECT_EQ(QFile::exists(folder.filePath("build/build.ninja")), each.IsKept);
        ASSERT_EQ(log.open(QIODevice::ReadOnly), each.Configured != nullptr);
        if (each.Configured)
            EXPECT_EQ(QString(log.readAll()).section("-G Ninja", 1).trimmed().toStdString(), each.Configured);
    }
}

TEST_F(Scripts, AFolderElsewhereIsBuiltWhereItSaysAndKeepsOtherFiles)
{
    // Prints the folder after --build and is silent when it configures, so said holds just the
    // place that was built.
    Write("bin/cmake", "#!/bin/sh\n[ \"$1\" != --build ] || echo \"$2\"");
    const QTemporaryDir elsewhere;
    const QString photo = elsewhere.filePath("photo.jpg");
    // Has to come before the first Write below build, which would otherwise make a real folder of
    // that name. From here on those files land elsewhere.
    ASSERT_TRUE(QFile::link(elsewhere.path(), folder.filePath("build")));
    // The same folder by its real path, by the link and by the link with a slash; each must lead
    // to the real path.
    for (const QString &named : {elsewhere.path(), QString("build"), QString("build/")}) {
        Write("build/photo.jpg", "");
        Write("build/build.ninja", "");
        // The source it names is gone, so the folder no longer fits and loses its build.ninja,
        // while the photo must stay. That is why the files are written anew in each round.
        Write("build/CMakeCache.txt", "CMAKE_PROJECT_NAME:STATIC=Cindervaults\nCMAKE_HOME_DIRECTORY:INTERNAL=/gone\n");
        EXPECT_EQ(Run("tools/build", {named}), 0);
        EXPECT_EQ(said, elsewhere.path().toStdString());
        EXPECT_TRUE(QFile::exists(photo)) << named.toStdString();
        EXPECT_FALSE(QFile::exists(elsewhere.filePath("build.ninja")));
    }
}
