#include "platform/ar/ar_save_to_photos.h"

#include <filesystem>

#include "core/logging/log_wrapper.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/tasks/background.h"
#include "platform/ar/ar_setup.h"

namespace Zal {

namespace {

// Also to another disk.
void Move(const std::string& from, const std::string& to) {
  const std::filesystem::path folder = std::filesystem::path(to).parent_path();
  std::error_code failure;
  std::filesystem::create_directories(folder, failure);
  std::filesystem::rename(from, to, failure);
  if (!failure) return;
  Engine::WriteFileAtomically(to, Engine::ReadFile(from));
  std::filesystem::remove(from);
}

// Among the player's own.
std::string PlaceOf(const std::string& path, bool isVideo) {
  const auto& folders = Engine::World::Current().Get<Engine::Directories>();
  const Engine::Folder& own = isVideo ? folders.Videos : folders.Pictures;
  return own.PathOf(std::filesystem::path(path).filename().string());
}

}  // namespace

Engine::Task<ArSaveToPhotos::Outcome> ArSaveToPhotos::Save(std::string path, bool isVideo) {
  const ArSetup& setup = ArSetup::Instance();
  if (setup.GetPermissionState(ArSetup::PICTURES) == PermissionState::Denied) {
    ArSetup::OfferSettings("pictures", "IDS_AR_PHOTO_PERMISSION_DENIED_TITLE",
                           "IDS_AR_PHOTO_PERMISSION_DENIED_BODY");
    co_return Outcome::NotAllowed;
  }
  const PermissionState answer = co_await setup.RequestPermission(ArSetup::PICTURES);
  if (answer != PermissionState::Granted) co_return Outcome::NotAllowed;

  const std::string target = PlaceOf(path, isVideo);
  const Engine::Task<> moved = Engine::RunInBackground([path, target] { Move(path, target); });
  try {
    co_await moved;
    LogWrapper::Log("Saved: " + target);
    co_return Outcome::Saved;
  } catch (const Engine::DiskFull& failure) {
    LogWrapper::LogWarning(failure.what());
    co_return Outcome::DiskFull;
  } catch (const std::exception& failure) {
    LogWrapper::LogWarning(failure.what());
    co_return Outcome::Failed;
  }
}

bool ArSaveToPhotos::SaveAtEnd(const std::string& path) {
  if (ArSetup::Instance().GetPermissionState(ArSetup::PICTURES) != PermissionState::Granted) return false;
  const std::string target = PlaceOf(path, true);
  try {
    Move(path, target);
    LogWrapper::Log("Saved: " + target);
    return true;
  } catch (const std::exception& failure) {
    LogWrapper::LogWarning(failure.what());
    return false;
  }
}

}  // namespace Zal
