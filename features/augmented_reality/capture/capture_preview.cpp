#include "features/augmented_reality/capture/capture_preview.h"

#include <filesystem>

#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "engine/device/shared_file.h"
#include "engine/files/directories.h"
#include "engine/interface/label.h"
#include "engine/scene/world.h"
#include "features/augmented_reality/scene/ar_analytics.h"
#include "features/sanctuaries/interface/view_parts.h"
#include "platform/ar/ar_save_to_photos.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using CaptureType = CaptureControls::CaptureType;

void CapturePreview::Describe(Engine::Fields& fields) {
  fields("_ground", _ground);
  fields("_picture", _picture);
  fields("_video", _video);
  fields("_playVideo", _playVideo);
  fields("_playSign", _playSign);
  fields("_deleteButton", _deleteButton);
  fields("_shareButton", _shareButton);
  fields("_saveButton", _saveButton);
}

void CapturePreview::ArrangeTemplate() {
  for (Engine::SceneObject* part : {&_ground->Owner(), &_picture->Owner(), &_playVideo->Owner()})
    FillParent(*part);
  _ground->Colour = Engine::Hex(0x0C1420);
  Engine::RectOf(*_ground).SetOffsetMin({-60, -60});  // its corners are round
  Engine::RectOf(*_ground).SetOffsetMax({60, 60});
  _playVideo->Owner().Add<Engine::CanvasGroup>().Alpha = 0;
  PutAt(_playSign->Owner(), {0.5f, 0.5f}, {0, 0}, {300, 300});
  StyleLabel(*_playSign, 190, Engine::TextAlignment::Centre);
  constexpr float WIDTH = 310, HEIGHT = 130, STEP = WIDTH + 30;
  PutAt(_deleteButton->Owner(), {0.5f, 0}, {-STEP, 150}, {WIDTH, HEIGHT});
  PutAt(_shareButton->Owner(), {0.5f, 0}, {0, 150}, {WIDTH, HEIGHT});
  PutAt(_saveButton->Owner(), {0.5f, 0}, {STEP, 150}, {WIDTH, HEIGHT});
}

void CapturePreview::OnEnabled() {
  _open = OpenPanel([this] { CleanupAndClose(); });
  _listeners.Add(_deleteButton->Clicked, this, &CapturePreview::CleanupAndClose);
  _listeners.Add(_saveButton->Clicked, [this] { Start(Save()); });
  _listeners.Add(_shareButton->Clicked, this, &CapturePreview::Share);
  _listeners.Add(_playVideo->Clicked, this, &CapturePreview::TogglePlay);
  SetLabel(*_deleteButton, Localize("IDS_AR_DISCARD"));
  SetLabel(*_saveButton, Localize("IDS_AR_SAVE"));
  SetLabel(*_shareButton, Localize("IDS_AR_SHARE"));
  SetLabel(*_playVideo, "");
  _playSign->SetText("<sprite=play>");
  // Children send nothing to anybody.
  _shareButton->Owner().SetActive(!RunningGame::Current().IsChild());
}

void CapturePreview::OnDisabled() { _open = {}; }

// --- What is shown

void CapturePreview::Show(const CaptureControls::Capture& capture) {
  _path = capture.Path;
  _type = capture.Type;
  _picture->Texture = capture.Photo;
  Owner().SetActive(true);
  if (_type == CaptureType::Video) _video->Open(_path);
  OnFrame();
}

void CapturePreview::OnFrame() {
  const bool isVideo = _type == CaptureType::Video;
  if (isVideo) _picture->Texture = _video->Picture();
  _picture->SetEnabled(bool(_picture->Texture));
  _playSign->Owner().SetActive(isVideo && _picture->Texture && !_video->IsPlaying());
}

void CapturePreview::TogglePlay() {
  if (_type == CaptureType::Video) {
    if (_video->IsPlaying()) {
      _video->Pause();
    } else {
      _video->Play();
    }
  }
}

void CapturePreview::CleanupAndClose() {
  std::error_code ignored;
  if (!_path.empty()) std::filesystem::remove(std::exchange(_path, ""), ignored);
  _video->Close();
  Owner().SetActive(false);
  Closed.Raise();
}

// --- What the player does with it

Engine::Routine CapturePreview::Save() {
  const bool isVideo = _type == CaptureType::Video;
  const std::string path = _path;
  const ArSaveToPhotos::Outcome outcome = co_await ArSaveToPhotos::Save(path, isVideo);
  if (path != _path || outcome == ArSaveToPhotos::Outcome::NotAllowed) co_return;
  ToasterNotificationCenter& toaster = ToasterNotificationCenter::Instance();
  if (outcome != ArSaveToPhotos::Outcome::Saved) {
    toaster.Post(outcome == ArSaveToPhotos::Outcome::DiskFull ? "IDS_AR_CAPTURE_DISK_FULL_BODY"
                                                              : "IDS_AR_CAPTURE_FAILED_BODY",
                 ToasterLevel::Error);
    co_return;
  }
  ArAnalytics::Counts& counts = ArAnalytics::Instance().Session;
  (isVideo ? counts.VideosSaved : counts.PicturesSaved)++;
  toaster.Post(isVideo ? "IDS_AR_VIDEO_SAVED" : "IDS_AR_PHOTO_SAVED");
  _path.clear();
  CleanupAndClose();
}

bool CapturePreview::AsksBeforeSharing() const {
  constexpr uint64_t MEGABYTE = 1024 * 1024;
  std::error_code isGone;
  const uint64_t size = std::filesystem::file_size(_path, isGone);
  return _type == CaptureType::Video && !isGone && size / MEGABYTE > MOBILE_DATA_THRESHOLD &&
         GetWorld().Get<Engine::Device>().Reachability ==
             Engine::Reachability::ReachableViaCarrierDataNetwork;
}

void CapturePreview::Share() {
  if (!AsksBeforeSharing()) return (void)Start(DoShare());
  const auto share = [this] {
    if (IsActiveAndEnabled()) Start(DoShare());
  };
  PopupConfirmation::Ask({.Title = "loc:IDS_AR_VIDEO_SIZE_TITLE",
                          .Message = "loc:IDS_AR_VIDEO_SIZE_BODY",
                          .Confirm = {this, share}});
}

// With where the game can be had, once there is such a page.
static std::string TextToShare() {
  const std::string text = Localize("IDS_AR_SHARE_DESC"), page = Localize("IDS_AR_DOWNLOAD_LINK");
  return page.empty() ? text : text + "\n" + page;
}

// Who thinks better of it has his picture before him as ever. A file that is sent stays for whoever gets it, until the
// system clears what can be had again.
Engine::Routine CapturePreview::DoShare() {
  const std::string subject = Localize("IDS_AR_SHARE_TITLE"), body = TextToShare();
  const std::filesystem::path path = _path;
  Engine::SystemQuestion question{Localize("IDS_AR_SHARE_PLATFORM_SELECT"),
                                  subject + "\n" + body,
                                  {Localize("IDS_AR_SHARE"), Localize("IDS_CANCEL")}};
  const size_t answer = co_await GetWorld().Get<Engine::Device>().Questions.Ask(std::move(question));
  if (answer != 0 || path != _path) co_return;
  _path.clear();
  const std::filesystem::path shared =
      GetWorld().Get<Engine::Directories>().TemporaryCache.PathOf("shared/" + path.filename().string());
  std::error_code ignored;
  std::filesystem::create_directories(shared.parent_path(), ignored);
  std::filesystem::rename(path, shared, ignored);
  GetWorld().Get<Engine::SharedFile>() = {.Path = shared.string(), .Subject = subject, .Body = body};
  GetWorld().Get<Engine::Device>().Requests.Share(shared.string());
  ArAnalytics::Counts& counts = ArAnalytics::Instance().Session;
  (_type == CaptureType::Video ? counts.VideosShared : counts.PicturesShared)++;
  CleanupAndClose();
}

}  // namespace Zal
