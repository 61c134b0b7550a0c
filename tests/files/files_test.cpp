/*
 * Checks the file functions that let DOS-style names, with backslashes, drive letters and any
 * letter case, work on a Linux disk. The fixture gives each test a main folder of its own, against
 * which relative names are resolved. Tests call the functions with such names and then compare
 * with on_disk or the standard library, which bypass them and show what really lies there.
 * Failures are told by the return value first and by the DOS number in file_error() second.
 */
#include "platform/files/files.h"

#include "tests/support/main_folder.h"

#include <filesystem>
#include <fstream>

#include <gtest/gtest.h>
#include <sys/stat.h>

using namespace dorva;

namespace {

struct Files : testing::Test {
    MainFolder main;

    // What lies in the main folder, by the names of the system.
    Lines on_disk() const
    {
        Lines names;
        for (const auto& entry : std::filesystem::recursive_directory_iterator{main.path()})
            names.push_back(entry.path().lexically_relative(main.path()).string());
        // The iterator gives entries in no fixed order, so they are sorted to be comparable.
        std::ranges::sort(names);
        return names;
    }
};

TEST_F(Files, TellTheirFileSystem)
{
    EXPECT_EQ(file_system_of("/proc/self/"), "proc");
    EXPECT_EQ(file_system_of("/sys/kernel"), "sysfs");
    EXPECT_EQ(file_system_of("missing"), "");
}

TEST_F(Files, AreFoundInAnyCaseWithEitherSeparatorAndDrive)
{
    // The folders are made in one spelling and used in another. The file must land in the existing
    // Przeds/Wzor, not in a second folder.
    ASSERT_TRUE(make_folders("Przeds\\Wzor"));
    ASSERT_TRUE(write_file("PRZEDS\\WZOR\\Nota.txt", "a"));
    for (const auto* path : {"przeds\\wzor\\NOTA.TXT", "PRZEDS/wzor//nota.txt", ".\\przeds\\wzor\\..\\wzor\\nota.TXT"})
        EXPECT_EQ(read_file(path), "a") << path;
    // A full path with a drive letter and backslashes must lead to the same file.
    EXPECT_EQ(read_file("c:" + replaced(main.path().string(), "/", "\\") + "\\przeds\\wzor\\nota.txt"), "a");
    EXPECT_TRUE(folder_exists("przeds\\WZOR\\"));
    EXPECT_FALSE(file_exists("przeds\\WZOR"));
    EXPECT_TRUE(write_file("przeds\\wzor\\NOTA.TXT", "b"));
    // Writing under another spelling replaced the file and kept its first name. A second entry
    // here would mean two files that differ only in case.
    EXPECT_EQ(on_disk(), (Lines{"Przeds", "Przeds/Wzor", "Przeds/Wzor/Nota.txt"}));
}

TEST_F(Files, CarryPolishNamesInUtf8OnTheDisk)
{
    const std::string name = "Wycia`g z`ro`dl`owy.TXT"_t;
    EXPECT_TRUE(write_file(name, "x"));
    EXPECT_EQ(on_disk(), (Lines{"Wyci\u0105g \u017Ar\u00F3d\u0142owy.TXT"}));
    // The listing turns the UTF-8 name back into the program's own encoding, so it can be passed
    // straight to the other functions.
    EXPECT_EQ(files_like("*.txt"), (Lines{name}));
    EXPECT_EQ(read_file("WYCIA`G Z`RO`DL`OWY.txt"_t), "x");
    // Applying real_path twice changes nothing, so a path already converted may pass through it
    // again.
    EXPECT_EQ(real_path(real_path(name)), real_path(name));
}

TEST_F(Files, AreReplacedWholeAndKeepTheirRights)
{
    ASSERT_TRUE(write_file("a.txt", std::string(100000, 'x')));
    ::chmod(real_path("a.txt").c_str(), 0660);
    // Opened before the replacement, so it still reads all 100000 old characters afterwards.
    // Writing into the same file would cut it short under the reader.
    std::ifstream reader{real_path("a.txt")};
    EXPECT_TRUE(write_file("a.txt", "new"));
    EXPECT_EQ(std::string(std::istreambuf_iterator{reader}, {}).size(), 100000u); // who reads the old one keeps it
    EXPECT_EQ(read_file("a.txt"), "new");
    EXPECT_EQ(std::filesystem::status(real_path("a.txt")).permissions(), std::filesystem::perms{0660});
    // A device is refused, because replacing it whole would put a plain file in its place.
    EXPECT_FALSE(write_file("/dev/null", "x"));
    EXPECT_TRUE(std::filesystem::is_character_file("/dev/null"));
    EXPECT_EQ(on_disk(), (Lines{"a.txt"}));
}

TEST_F(Files, BelongToAllWhoMayWorkInTheMainFolder)
{
    using enum std::filesystem::perms;
    std::filesystem::permissions(main.path(), owner_all | group_all);
    // Set again after the rights were changed. What is made from now on is open to the group:
    // folders get 770 with set-gid, so new entries inherit the group, and files get 660.
    set_main_folder(main.path().string());
    ASSERT_TRUE(make_folders("a") && write_file("a\\b.txt", ""));
    EXPECT_EQ(std::filesystem::status(main.path() / "a").permissions(), owner_all | group_all | set_gid);
    EXPECT_EQ(std::filesystem::status(main.path() / "a/b.txt").permissions(),
              owner_read | owner_write | group_read | group_write);
}

TEST_F(Files, TellWhyTheyFailed)
{
    EXPECT_EQ(read_file("none.txt"), std::nullopt);
    // DOS numbers: 2 for a missing file, 3 for a missing folder on the way, 5 for denied access,
    // which a folder read as a file also gives. A success sets it back to 0.
    EXPECT_EQ(file_error(), 2);
    EXPECT_FALSE(write_file("none\\a.txt", "x"));
    EXPECT_EQ(file_error(), 3);
    EXPECT_EQ(read_file("."), std::nullopt);
    EXPECT_EQ(file_error(), 5);
    EXPECT_TRUE(write_file("a.txt", "x"));
    EXPECT_EQ(file_error(), 0);
    EXPECT_FALSE(make_folders("a.txt\\b"));
    EXPECT_EQ(file_error(), 3);
}

TEST_F(Files, AreReadAndWrittenAsLines)
{
    // A final line end opens no further line, so "\n" is one empty line and empty text is none. CR
    // LF and a lone LF both end a line.
    for (const auto& [text, lines] : std::vector<std::pair<std::string, Lines>>{
             {"", {}}, {"a", {"a"}}, {"a\r\n\r\nb\r\n", {"a", "", "b"}}, {"a\nb", {"a", "b"}}, {"\n", {""}}}) {
        ASSERT_TRUE(write_file("a.txt", text));
        EXPECT_EQ(read_lines("a.txt"), lines) << text;
    }
    // A missing file differs from an empty one, which gives an empty list.
    EXPECT_EQ(read_lines("none.txt"), std::nullopt);
    EXPECT_TRUE(write_lines("a.txt", {"a", "b"}));
    EXPECT_TRUE(append_to_file("a.txt", "c"));
    EXPECT_EQ(read_file("a.txt"), "a\r\nb\r\nc");
}

TEST_F(Files, AreNotWrittenThroughLinks)
{
    ASSERT_TRUE(write_file("private.txt", "secret"));
    // One link sits at the name to be appended to, the other at a hidden name beside new.txt that
    // carries the process name.
    for (const std::string& name : {std::string{"error.log"}, ".new.txt." + process_name()})
        std::filesystem::create_symlink("private.txt", main_folder() + name);
    EXPECT_FALSE(append_to_file("error.log", "line"));
    EXPECT_EQ(file_error(), 5);
    EXPECT_TRUE(write_file("new.txt", "new"));
    // Reading does follow the link, so this shows that private.txt still has its content after
    // both writes.
    EXPECT_EQ(read_file("error.log"), "secret");
}

TEST_F(Files, AreCreatedByOneOnly)
{
    EXPECT_TRUE(create_new_file("JPK_WB.ktr", "Operator: JAN"));
    // The other spelling names the same file, so the second creation fails and the first content
    // stays.
    EXPECT_FALSE(create_new_file("jpk_wb.KTR", "Operator: ANNA"));
    EXPECT_EQ(read_file("JPK_WB.ktr"), "Operator: JAN");
}

TEST_F(Files, AreCopiedAndMoved)
{
    // The zero byte and the line end show that content is copied byte for byte, and the length
    // that it is copied in full.
    const std::string bytes = std::string(300000, 'z') + '\0' + "\r\n";
    ASSERT_TRUE(write_file("a.dbf", bytes));
    ASSERT_TRUE(write_file("b.dbf", "old"));
    EXPECT_FALSE(copy_file("a.dbf", "b.dbf", Existing::refuse));
    EXPECT_EQ(read_file("b.dbf"), "old");
    EXPECT_TRUE(copy_file("a.dbf", "B.DBF"));
    EXPECT_EQ(read_file("b.dbf"), bytes);
    // A missing source must not cost the target its content.
    EXPECT_FALSE(copy_file("none.dbf", "b.dbf"));
    EXPECT_EQ(read_file("b.dbf"), bytes);
    EXPECT_TRUE(move_file("b.dbf", "c.dbf"));
    EXPECT_EQ(on_disk(), (Lines{"a.dbf", "c.dbf"}));
}

TEST_F(Files, AreListedAndRemovedByMask)
{
    // The folder bears a name that fits *.txt, to show that masks list and remove files only.
    ASSERT_TRUE(make_folders("sub.txt\\deep"));
    for (const auto* name : {"b.TXT", "a.txt", "a1.dbf", "README", ".hidden"})
        ASSERT_TRUE(write_file(name, ""));
    EXPECT_EQ(files_like("*.txt"), (Lines{"a.txt", "b.TXT"}));
    EXPECT_EQ(files_like("A?.*"), (Lines{"a1.dbf"}));
    // As in DOS, *.* also takes names without a dot, such as README. The name that begins with a
    // dot is left out.
    EXPECT_EQ(files_like("*.*"), (Lines{"README", "a.txt", "a1.dbf", "b.TXT"}));
    EXPECT_EQ(files_like("none\\*.*"), Lines{});
    EXPECT_EQ(folders_in(""), (Lines{"sub.txt"}));

    // Nothing to remove counts as success.
    EXPECT_TRUE(remove_files("none.txt"));
    EXPECT_TRUE(remove_files("A.TXT"));
    EXPECT_FALSE(remove_files("sub.txt")); // a folder
    EXPECT_TRUE(remove_files("*.*"));
    // The disk is looked at directly here, since .hidden, which the listing leaves out, must be
    // gone as well.
    EXPECT_EQ(on_disk(), (Lines{"sub.txt", "sub.txt/deep"}));
    // Only an empty folder is removed, so the inner one has to go first.
    EXPECT_FALSE(remove_folder("sub.txt"));
    EXPECT_TRUE(remove_folder("sub.txt\\deep\\"));
}

}
