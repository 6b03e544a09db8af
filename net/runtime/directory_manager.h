// Where the framework keeps its files.
#pragma once
#include <array>
#include <mutex>

#include "engine/files/directories.h"
#include "net/runtime/account_information.h"
#include "net/runtime/directory.h"

namespace OrvexNet {

// The application's own folders. Never changes; any thread.
class DirectoryManager {
 public:
  // Those of the world.
  DirectoryManager();
  explicit DirectoryManager(const Engine::Directories& directories);

  const Engine::Ptr<IDirectory> Persistent;
  const Engine::Ptr<IDirectory> Temporary;
  // What ships with the client; read-only.
  const Engine::Ptr<IDirectory> Data;
};

// The numbers are part of the contract.
enum class PathType : int32_t { UserTemporary, UserPersistent, DeviceTemporary, DevicePersistent };
enum class PathContext : int32_t { Cache, CriticalRetry, Store };

// The framework's folders, within the application's: some are for everybody who plays on the device, others
// follow the account. Announces an empty name when the account, and so its folders, have changed. Any thread.
class ApplicationDirectoryManager : public Orvex::NotifyPropertyChanged {
 public:
  ApplicationDirectoryManager(Engine::Ptr<DirectoryManager> directories,
                              Engine::Ptr<MainAccountInformation> account);
  ~ApplicationDirectoryManager() override;

  // Without an account, or with one that can't name a folder, its folders are null directories.
  Engine::Ptr<IDirectory> Get(PathType type, PathContext context) const;

 private:
  void OnAccountChanged(Orvex::NotifyPropertyChanged&, const std::string& property);
  void FollowAccount();

  const Engine::Ptr<MainAccountInformation> _account;
  const Engine::Ptr<IDirectory> _devicePersistent, _deviceTemporary;
  mutable std::mutex _lock;
  std::optional<std::string> _user;
  Engine::Ptr<IDirectory> _userPersistent = NullDirectory::Instance();
  Engine::Ptr<IDirectory> _userTemporary = NullDirectory::Instance();
};

}  // namespace OrvexNet
