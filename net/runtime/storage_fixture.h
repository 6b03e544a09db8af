// For tests: the framework's files below a temporary folder, and the services that say where and how they are
// kept.
#pragma once
#include "engine/files/temporary_folder.h"
#include "net/runtime/configuration.h"
#include "net/runtime/preferences.h"

namespace OrvexNet {

struct StorageFixture {
  static Engine::Ptr<StorageCipher> CipherOf(char digit) {
    return Engine::New<StorageCipher>(std::string(64, digit));
  }
  // Breaks one byte in the middle of a file.
  void Damage(const std::string& path) {
    std::string content = Folder.Read(path);
    content[content.size() / 2] ^= 1;
    Folder.Write(path, content);
  }

  Engine::TemporaryFolder Folder;
  Engine::Ptr<DirectoryManager> Directories =
      Engine::New<DirectoryManager>(Engine::Directories::Below("assets", Folder));
  Engine::Ptr<StorageCipher> Cipher = CipherOf('a');
  Engine::Ptr<MainAccountInformation> Account = Engine::New<MainAccountInformation>();
  Engine::Ptr<ApplicationDirectoryManager> ApplicationDirectories =
      Engine::New<ApplicationDirectoryManager>(Directories, Account);
};

}  // namespace OrvexNet
