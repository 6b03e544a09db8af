#include "net/runtime/directory_manager.h"

#include "engine/core/log.h"
#include "engine/scene/world.h"

namespace OrvexNet {

namespace {

constexpr const char* ROOT = "ONET";
constexpr const char* CACHE = "Cache";

Engine::Ptr<IDirectory> FolderOf(const std::string& user, const Engine::Ptr<IDirectory>& parent) {
  try {
    return parent->Open(user);
  } catch (const Engine::ArgumentError& error) {
    Engine::LogError("OrvexNet.Directories", error.what());
    return NullDirectory::Instance();
  }
}

}  // namespace

DirectoryManager::DirectoryManager()
    : DirectoryManager(Engine::World::Current().Get<Engine::Directories>()) {}

DirectoryManager::DirectoryManager(const Engine::Directories& directories)
    : Persistent(Engine::New<FileDirectory>(directories.Persistent)),
      Temporary(Engine::New<FileDirectory>(directories.TemporaryCache)),
      Data(Engine::New<FileDirectory>(directories.Package, DirectoryAccess::ReadOnly)) {}

ApplicationDirectoryManager::ApplicationDirectoryManager(Engine::Ptr<DirectoryManager> directories,
                                                         Engine::Ptr<MainAccountInformation> account)
    : _account(std::move(account)),
      _devicePersistent(directories->Persistent->Open(ROOT)),
      _deviceTemporary(directories->Temporary->Open(ROOT)) {
  FollowAccount();
  _account->PropertyChanged.Add({this, &ApplicationDirectoryManager::OnAccountChanged});
}

ApplicationDirectoryManager::~ApplicationDirectoryManager() {
  _account->PropertyChanged.Remove({this, &ApplicationDirectoryManager::OnAccountChanged});
}

Engine::Ptr<IDirectory> ApplicationDirectoryManager::Get(PathType type, PathContext context) const {
  const auto persistent = [context](const Engine::Ptr<IDirectory>& folder) {
    return context == PathContext::Cache ? folder->Open(CACHE) : folder;
  };
  const std::lock_guard lock(_lock);
  switch (type) {
    case PathType::UserTemporary:
      return _userTemporary;
    case PathType::UserPersistent:
      return persistent(_userPersistent);
    case PathType::DeviceTemporary:
      return _deviceTemporary;
    case PathType::DevicePersistent:
      return persistent(_devicePersistent);
  }
  throw Engine::RangeError("There is no such directory. (Parameter 'type')");
}

void ApplicationDirectoryManager::OnAccountChanged(Orvex::NotifyPropertyChanged&,
                                                   const std::string& property) {
  if (property.empty() || property == "Identifier") FollowAccount();
}

void ApplicationDirectoryManager::FollowAccount() {
  const std::optional<std::string>& user = _account->Identifier();
  if (user == _user) return;
  {
    const std::lock_guard lock(_lock);
    _user = user;
    _userPersistent = user ? FolderOf(*user, _devicePersistent) : NullDirectory::Instance();
    _userTemporary = user ? FolderOf(*user, _deviceTemporary) : NullDirectory::Instance();
  }
  RaisePropertyChanged("");
}

}  // namespace OrvexNet
