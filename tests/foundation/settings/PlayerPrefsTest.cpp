/*
 * Values set through a static preferences service have to come back after a save and a simulated
 * restart, from a plain text file or an enciphered one. Write() plants the plain file before a run
 * first asks for a value, while Plain() and Secure() look at the disk without going through the
 * service. Changes reach the disk with Flush(), so a test has to call it before Restart() or
 * before it looks at a file.
 */
#include "engine/storage/Folders.h"
#include "engine/storage/files.h"
#include "foundation/Fixture.h"
#include "foundation/settings/PlayerPrefsService.h"
#include "support/SteppedEngine.h"

#include <gmock/gmock.h>

namespace Diza {
namespace {

using Prefs = PlayerPrefsService;

class PlayerPrefsTest : public FoundationTest {
protected:
    /// Simulates the next start of the game.
    void Restart() { _table.emplace(&clock); }
    std::optional<std::string> Plain() const { return engine::ReadFile(folder + "/PlayerPrefs.txt"); }
    std::optional<std::string> Secure() const { return engine::ReadFile(folder + "/AdvancedPlayerPrefs.txt"); }
    void Write(std::string_view text) const { engine::WriteFile(folder + "/PlayerPrefs.txt", text); }

    SteppedEngine engine;
    const std::string folder = engine::Folders::Persistent();

private:
    // Empty until the first Restart(). emplace() destroys the Foundation it holds before it builds
    // the next, so two of them never overlap here.
    std::optional<Foundation> _table;
};

TEST_F(PlayerPrefsTest, ValuesOutliveTheRun) {
    // Holds both separators of the file, blanks at both ends and backslashes, one of them right
    // before a separator, so an escape that is dropped or doubled would break the round trip.
    const std::string key = " a ; b : c\\;\\ ";
    Prefs::Flush();
    EXPECT_FALSE(Plain());  // nothing has changed, so no file is written
    Prefs::SetString(key, "\\: ; \\\\");
    Prefs::SetString("empty", "");
    Prefs::SetLong("long", INT64_MIN);
    Prefs::SetFloat("float", 0.1f);
    Prefs::SetBool("bool", true);
    // Asking with a default also stores it, which is why "int" is 7 after the restart although no
    // Set call names it.
    EXPECT_EQ(Prefs::GetInt("int", 7), 7);
    EXPECT_FALSE(Prefs::GetString("missing"));
    Prefs::Flush();

    Restart();
    EXPECT_EQ(Prefs::GetString(key), "\\: ; \\\\");
    EXPECT_EQ(Prefs::GetString("empty"), "");
    EXPECT_EQ(Prefs::GetLong("long"), INT64_MIN);
    EXPECT_EQ(Prefs::GetFloat("float"), 0.1f);
    EXPECT_TRUE(Prefs::GetBool("bool"));
    EXPECT_EQ(Prefs::GetString("bool"), "True");
    EXPECT_EQ(Prefs::GetString("int"), "7");
    EXPECT_EQ(Prefs::GetInt("int", 9), 7);
    EXPECT_EQ(Prefs::GetLong("int", 9), 9);  // a value of another type isn't converted
    EXPECT_EQ(Prefs::GetInt("int"), 7);
    Prefs::DeleteAll();
    Prefs::Flush();
    EXPECT_EQ(Plain(), "");
}

TEST_F(PlayerPrefsTest, NumbersAreReadFromDevicesOfAnyLanguage) {
    Write("\xEF\xBB\xBF"
          "a : 0,5 : System.Single ; b : -2.5E-3 : System.Single ; c :  tRUE  : System.Boolean\r\n");
    EXPECT_EQ(Prefs::GetFloat("a"), 0.5f);
    EXPECT_EQ(Prefs::GetFloat("b"), -0.0025f);
    EXPECT_TRUE(Prefs::GetBool("c"));
    Prefs::DeleteKey("b");
    Prefs::DeleteKey("c");
    Prefs::Flush();
    EXPECT_EQ(Plain(), "a : 0.5 : System.Single");
}

TEST_F(PlayerPrefsTest, ABrokenFileCostsNoMoreThanWhatIsBroken) {
    // Of these entries "half" lacks value and type, b has no number, c has an unknown type and d
    // has one element too many. Only b is lost as a key: c stays known but reads as 0, and d is
    // read from its first three elements.
    Write("a : 1 : System.Int32 ; half ; b : x : System.Int32 ; c : 1 : System.Decimal ; d : 2 : System.Int32 : more");
    engine.Expect("Unsupported type: {0} | System.Decimal");
    EXPECT_EQ(Prefs::GetInt("a"), 1);
    EXPECT_FALSE(Prefs::HasKey("b"));
    EXPECT_TRUE(Prefs::HasKey("c"));
    EXPECT_EQ(Prefs::GetInt("c"), 0);
    EXPECT_EQ(Prefs::GetInt("d"), 2);
    EXPECT_THAT(engine.Notices(), testing::Contains("PlayerPrefs::Deserialize() parameterContent has {0} elements"));
}

TEST_F(PlayerPrefsTest, TheFileCanBeEnciphered) {
    Write("old : 1 : System.Int32");
    Prefs::EnableEncryption(true);
    Prefs::SetString("name", "Jörg");
    Prefs::Flush();
    EXPECT_FALSE(Plain());
    ASSERT_TRUE(Secure());
    EXPECT_EQ(Secure()->find("name"), std::string::npos);

    Restart();
    Write("old : 2 : System.Int32");  // ignored, because the other file has the value
    EXPECT_EQ(Prefs::GetString("name"), "Jörg");
    EXPECT_EQ(Prefs::GetInt("old"), 1);
    EXPECT_TRUE(Prefs::WasReadPlayerPrefsFileEncrypted());
    Prefs::SetInt("old", 3);
    // Nobody has asked for encryption since the restart, so this save goes to the plain file and
    // removes the enciphered one.
    Prefs::Flush();
    EXPECT_FALSE(Secure());
    EXPECT_TRUE(Plain());

    engine::WriteFile(folder + "/AdvancedPlayerPrefs.txt", "bm90IGVuY2lwaGVyZWQ=");
    Restart();
    EXPECT_EQ(Prefs::GetInt("old"), 3);
    EXPECT_FALSE(Prefs::WasReadPlayerPrefsFileEncrypted());
}

TEST_F(PlayerPrefsTest, AFileThatCantBeWrittenLeavesTheOtherOne) {
    Write("a : 1 : System.Int32");
    Prefs::EnableEncryption(true);
    Prefs::SetInt("a", 2);
    // A directory that isn't empty takes the name of the file, so the file can't be created. The
    // plain file must then stay as it was, with 1, while memory keeps the new 2.
    std::filesystem::create_directories(folder + "/AdvancedPlayerPrefs.txt/in the way");
    Prefs::Flush();
    EXPECT_EQ(Plain(), "a : 1 : System.Int32");
    EXPECT_EQ(engine.Notices().back(),
              "PlayerPrefs::Flush() opening file for writing failed: {0} | " + folder + "/PlayerPrefs.txt");
    EXPECT_EQ(Prefs::GetInt("a"), 2);
}

TEST_F(PlayerPrefsTest, AFileThatCannotBeDecipheredOutlivesTheNextSave) {
    engine::WriteFile(folder + "/AdvancedPlayerPrefs.txt", "of another device");
    Prefs::SetInt("count", 1);
    Prefs::Flush();
    EXPECT_EQ(engine::ReadFile(folder + "/AdvancedPlayerPrefs.txt.damaged"), "of another device");
}

}  // namespace
}  // namespace Diza
