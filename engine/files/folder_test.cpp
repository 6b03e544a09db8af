#include "engine/files/folder.h"

#include <sys/stat.h>

#include "engine/core/error.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/files/temporary_folder.h"

namespace Engine {
namespace {

using testing::ElementsAre;

TEST(FolderTest, FilesAreReadWrittenListedAndDeleted) {
  TemporaryFolder folder;
  const std::string large(3'000'000, 'x');
  folder.Write("b/c/large", large);
  folder.Write("b/small", "old");
  folder.Write("b/small", "");
  folder.Write("a", std::string("\0é", 3));
  EXPECT_EQ(folder.Read("b/c/../c/./large"), large);
  EXPECT_EQ(folder.ReadIfThere("b/small"), "");
  EXPECT_EQ(folder.Read("a").size(), 3);
  EXPECT_THAT(folder.List(), ElementsAre("a", "b/c/large", "b/small"));
  EXPECT_THAT(folder.List("b/c"), ElementsAre("b/c/large"));

  EXPECT_TRUE(folder.Delete("b"));
  EXPECT_FALSE(folder.Delete("b"));
  EXPECT_EQ(folder.ReadIfThere("b/small"), std::nullopt);
  EXPECT_THROW(folder.Read("b/small"), FileError);
  EXPECT_THAT(folder.List("b"), ElementsAre());
  EXPECT_THROW(folder.Write("a/below-a-file", ""), FileError);
}

TEST(FolderTest, NoPathLeavesTheFolder) {
  TemporaryFolder outer;
  outer.Write("secret", "");
  Folder inner(outer.PathOf("inner/"));
  for (const char* path : {"../secret", "a/../../secret", "/etc/passwd", "..", "a/../.."}) {
    SCOPED_TRACE(path);
    EXPECT_THROW(inner.Has(path), ArgumentError);
    EXPECT_THROW(inner.Read(path), ArgumentError);
    EXPECT_THROW(inner.Write(path, ""), ArgumentError);
    EXPECT_THROW(inner.Delete(path), ArgumentError);
  }
  EXPECT_THROW(inner.Read(std::string("a.png\0.txt", 10)), ArgumentError);
  EXPECT_EQ(inner.PathOf("..a"), outer.Path() + "/inner/..a");
}

TEST(DirectoriesTest, ThoseOfATrialRunVanishWithTheLastCopy) {
  std::string path;
  {
    std::optional<Directories> first(std::in_place);
    const Directories copy = *first;
    first->Persistent.Write("save", "1");
    first.reset();
    path = copy.Persistent.PathOf("save");
    EXPECT_EQ(ReadFileIfThere(path), "1");
  }
  EXPECT_EQ(ReadFileIfThere(path), std::nullopt);
}

TEST(FileTest, TheDiskSpaceOfAFolderThatIsStillToBeMade) {
  TemporaryFolder folder;
  const DiskSpace space = DiskSpaceAt(folder.PathOf("not/yet/there"));
  EXPECT_GT(space.Available, 0);
  EXPECT_GE(space.Total, space.Available);
}

TEST(DirectoriesTest, PicturesAndVideosLieWhereTheDesktopPutsThem) {
  const TemporaryFolder home;
  const auto set = [](const char* name, const std::string& value) { setenv(name, value.c_str(), 1); };
  const std::string before = std::getenv("HOME") ? std::getenv("HOME") : "";
  set("HOME", home.Path());
  set("XDG_CONFIG_HOME", home.PathOf("settings"));
  WriteFileAtomically(home.PathOf("settings/user-dirs.dirs"),
                      "# comment\nXDG_PICTURES_DIR=\"$HOME/Bilder\"\nXDG_VIDEOS_DIR=\"/srv/Filme\"\n");
  const Directories named = Directories::OfThisUser("assets", "game");
  EXPECT_EQ(named.Pictures.Path(), home.PathOf("Bilder"));
  EXPECT_EQ(named.Videos.Path(), "/srv/Filme");
  unsetenv("XDG_CONFIG_HOME");
  EXPECT_EQ(Directories::OfThisUser("assets", "game").Pictures.Path(), home.PathOf("Pictures"));
  set("HOME", before);
}

}  // namespace
}  // namespace Engine
