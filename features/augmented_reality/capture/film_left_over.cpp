#include "features/augmented_reality/capture/film_left_over.h"

#include <filesystem>

#include "core/logging/log_wrapper.h"
#include "core/prefs/own_key.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"
#include "events/start_up_events.h"
#include "features/unlocks/free_screen.h"
#include "platform/ar/ar_save_to_photos.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

// The player's own: others may play on the device before he comes back.
std::string FolderOfPlayer() { return OwnKey("films"); }
Engine::Folder& Cache() { return Engine::World::Current().Get<Engine::Directories>().TemporaryCache; }

}  // namespace

void FilmLeftOver::Keep(const std::string& path) {
  const std::filesystem::path file(path),
      place = Cache().PathOf(FolderOfPlayer() + "/" + file.filename().string());
  std::error_code failure;
  std::filesystem::create_directories(place.parent_path(), failure);
  std::filesystem::rename(file, place, failure);
  if (failure) LogWrapper::LogWarning("A film is lost: " + failure.message());
}

void FilmLeftOver::OnEnabled() {
  _listeners.Add(EventDelegate::BootstrapEndEvent, [this](const auto&) {
    if (!std::exchange(_hasAsked, true) && !Cache().List(FolderOfPlayer()).empty()) Start(AskForIt());
  });
}

Engine::Routine FilmLeftOver::AskForIt() {
  co_await WaitForFreeScreen(3, &IsMapFree);
  const std::string player = FolderOfPlayer();
  std::vector<std::string> films = Cache().List(player);
  if (films.empty()) co_return;
  for (std::string& film : films) film = Cache().PathOf(film);
  const PopupConfirmation::Question question = {.Title = "loc:IDS_AR_FILM_LEFT_TITLE",
                                                .Message = "loc:IDS_AR_FILM_LEFT_BODY",
                                                .Confirm = Always([films] { Save(films).Forget(); }),
                                                .Deny = Always([player] { Cache().Delete(player); }),
                                                .Back = [] {},  // he is asked again after the next start
                                                .ConfirmText = "loc:IDS_AR_SAVE",
                                                .DenyText = "loc:IDS_AR_DISCARD"};
  PopupConfirmation::Ask(question);
}

Engine::Task<> FilmLeftOver::Save(std::vector<std::string> paths) {
  for (const std::string& path : paths) {
    const ArSaveToPhotos::Outcome outcome = co_await ArSaveToPhotos::Save(path, true);
    if (outcome == ArSaveToPhotos::Outcome::NotAllowed) co_return;
    ToasterNotificationCenter& toaster = ToasterNotificationCenter::Instance();
    if (outcome == ArSaveToPhotos::Outcome::Saved) {
      toaster.Post("IDS_AR_VIDEO_SAVED");
    } else {
      toaster.Post(outcome == ArSaveToPhotos::Outcome::DiskFull ? "IDS_AR_CAPTURE_DISK_FULL_BODY"
                                                                : "IDS_AR_CAPTURE_FAILED_BODY",
                   ToasterLevel::Error);
    }
  }
}

}  // namespace Zal
