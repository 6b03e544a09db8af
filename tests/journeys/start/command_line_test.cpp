// What the client makes of its command line and of the desktop on which it is started.
#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>

#include "app/options.h"
#include "app/two_processes.h"
#include "app/window.h"
#include "engine/core/error.h"
#include "engine/files/temporary_folder.h"

namespace Zal {
namespace {

using testing::HasSubstr;

TEST(CommandLineTest, WhatIsRefusedTellsWhatIsTaken) {
  const std::pair<std::vector<std::string>, std::string> CASES[] = {
      {{"--level", "2000"}, "from 1 to 1000"},
      {{"--country", "Germany"}, "such as US or DE"},
      {{"--country", "de"}, "such as US or DE"},
      {{"--lvl", "2"}, "--help"},
      {{"--level"}, "needs a value"},
      {{"--server", "localhost:9443", "--level", "3"}, "on this machine"}};
  for (const auto& [arguments, told] : CASES) {
    try {
      Options::Parse(arguments);
      ADD_FAILURE() << arguments[0] << " was taken";
    } catch (const Engine::ArgumentError& refusal) {
      EXPECT_THAT(refusal.what(), HasSubstr(told));
    }
  }
}

TEST(CommandLineTest, PathsCountFromWhereThePlayerIs) {
  const std::string here = std::filesystem::current_path();
  const Options options =
      Options::Parse({"--picture", "out.png", "--home", "../second", "--trust", "/a.pem"});
  EXPECT_EQ(options.Picture, here + "/out.png");
  EXPECT_EQ(options.Home, here + "/../second");
  EXPECT_EQ(options.Trust, "/a.pem");
}

TEST(CommandLineTest, WhoTriesALevelOrAPictureHasHisOwnGameAsItWas) {
  Engine::TemporaryFolder data;
  data.Write("fenrix-level-1/backend/state.db", "tried");
  const char* const variable = "XDG_DATA_HOME";
  const char* const former = std::getenv(variable);
  const std::string before = former ? former : "";
  setenv(variable, data.Path().c_str(), 1);
  const auto homeFor = [](const std::vector<std::string>& arguments) {
    return DirectoriesFor(Options::Parse(arguments)).Persistent.Path();
  };
  const std::string home = homeFor({}), ofLevelOne = homeFor({"--level", "1"}),
                    ofPicture = homeFor({"--frames", "120"});
  if (former) {
    setenv(variable, before.c_str(), 1);
  } else {
    unsetenv(variable);
  }
  EXPECT_EQ(home, data.PathOf("fenrix"));
  EXPECT_EQ(ofLevelOne, data.PathOf("fenrix-level-1"));
  EXPECT_EQ(ofPicture, ofLevelOne);
  EXPECT_EQ(data.Read("fenrix-level-1/backend/state.db"), "tried");
}

TEST(CommandLineTest, TheWindowFitsOnTheDesktopWithItsTitleBar) {
  constexpr Engine::PixelSize PHONE{1080, 2340};
  EXPECT_EQ(Window::SizeFor(PHONE, 1080).Height, 960);
  constexpr int SMALL = 768 - 27;  // without the panel
  const Engine::PixelSize size = Window::SizeFor(PHONE, SMALL);
  EXPECT_LE(size.Height, SMALL - 40);
  EXPECT_GT(size.Height, 600);
  EXPECT_NEAR(float(size.Width) / float(size.Height), 1080.0f / 2340, 0.01f);
}

}  // namespace
}  // namespace Zal
