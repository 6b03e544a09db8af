#include "engine/files/preferences.h"

#include <limits>

#include "engine/core/log.h"
#include "engine/files/file.h"
#include "engine/files/full_disk.h"
#include "engine/files/temporary_folder.h"

namespace Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class PreferencesTest : public testing::Test {
 protected:
  TemporaryFolder Folder;
  std::string Path = Folder.Path() + "/made/when/needed/preferences.txt";
  std::vector<std::string> Logged;
  LogSink Sink{[this](const LogMessage& message) { Logged.emplace_back(message.Text); }};
};

TEST_F(PreferencesTest, ValuesComeBackAsTheyWere) {
  const std::string oddText("a \"b\" \\ \n\r\t \x7f \0 é ;", 20);
  {
    Preferences preferences(Path);
    preferences.SetText(oddText, oddText);
    preferences.SetText("empty", "");
    preferences.SetInteger("least", std::numeric_limits<int32_t>::min());
    preferences.SetFloat("tenth", 0.1f);
    preferences.SetFloat("endless", -std::numeric_limits<float>::infinity());
    preferences.SetInteger("gone", 1);
    preferences.Delete("gone");
  }
  const Preferences preferences(Path);
  EXPECT_EQ(preferences.GetText(oddText), oddText);
  EXPECT_EQ(preferences.GetText("empty", "default"), "");
  EXPECT_EQ(preferences.GetInteger("least"), std::numeric_limits<int32_t>::min());
  EXPECT_EQ(preferences.GetFloat("tenth"), 0.1f);
  EXPECT_EQ(preferences.GetFloat("endless"), -std::numeric_limits<float>::infinity());
  EXPECT_FALSE(preferences.Has("gone"));
  EXPECT_EQ(preferences.GetInteger("gone", 7), 7);
  EXPECT_EQ(preferences.GetInteger("tenth", 7), 7) << "a value of another kind";
  EXPECT_THAT(Logged, ElementsAre());
}

TEST_F(PreferencesTest, ADamagedFileIsSetAsideAndReported) {
  const std::string good = "preferences 1\ninteger \"level\" 12\n";
  const struct {
    std::string Content;
    int32_t Level;
  } cases[] = {
      {"", 0},
      {good, 12},
      {good + "text \"name\" \"Ann\nend\n", 12},
      {good + "integer \"level\" 99999999999\nend\n", 12},
      {good + "float \"x\" 1.5 \nend\n", 12},
      {good + std::string(100, '\0'), 12},
      {"preferences 1\ninteger \"level\" 12", 0},  // was it 12 or 123?
      {"{\"level\": 12}\nend\n", 0},
  };
  int count = 0;
  for (const auto& [content, level] : cases) {
    SCOPED_TRACE(content);
    WriteFileAtomically(Path, content);
    Logged.clear();
    EXPECT_EQ(Preferences(Path).GetInteger("level"), level);
    const std::string aside = Path + ".damaged" + (++count == 1 ? "" : "-" + std::to_string(count));
    EXPECT_EQ(ReadFile(aside), content);
    EXPECT_THAT(Logged, ElementsAre(HasSubstr(aside)));
    EXPECT_EQ(Preferences(Path).GetInteger("level"), level);
    EXPECT_EQ(Logged.size(), 1) << "the file is whole again";
  }
}

TEST_F(PreferencesTest, AFullDiskLeavesTheOldFileAndTheNewValues) {
  Preferences preferences(Path);
  preferences.SetInteger("level", 1);
  ASSERT_TRUE(preferences.Flush());
  preferences.SetInteger("level", 2);
  {
    FullDisk full;
    EXPECT_FALSE(preferences.Flush());
  }
  EXPECT_THAT(Logged, ElementsAre(HasSubstr("aren't saved yet")));
  EXPECT_EQ(Preferences(Path).GetInteger("level"), 1);
  EXPECT_EQ(preferences.GetInteger("level"), 2);
  EXPECT_TRUE(preferences.Flush());
  EXPECT_EQ(Preferences(Path).GetInteger("level"), 2);
  EXPECT_EQ(Folder.List("made/when/needed").size(), 1) << "nothing half-written stays behind";
}

}  // namespace
}  // namespace Engine
