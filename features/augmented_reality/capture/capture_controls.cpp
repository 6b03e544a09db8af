#include "features/augmented_reality/capture/capture_controls.h"

#include <cmath>
#include <thread>

#include "analytics/hub/analytics_utilities.h"
#include "base/values/time.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/logging/log_wrapper.h"
#include "engine/device/device.h"
#include "engine/files/directories.h"
#include "engine/files/file.h"
#include "engine/painter/painter.h"
#include "engine/scene/world.h"
#include "engine/tasks/background.h"
#include "events/augmented_reality_events.h"
#include "features/augmented_reality/capture/film_left_over.h"
#include "features/augmented_reality/scene/ar_analytics.h"
#include "features/sanctuaries/interface/view_parts.h"
#include "platform/ar/ar_save_to_photos.h"
#include "session/player/player_save.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr const char* FOLDER = "captures";  // of what the player hasn't kept yet

void TellFailure(const std::exception_ptr& failure) {
  LogWrapper::LogWarning(Engine::Describe(failure));
  std::string body = "IDS_AR_CAPTURE_FAILED_BODY";
  try {
    std::rethrow_exception(failure);
  } catch (const Engine::DiskFull&) {
    body = "IDS_AR_CAPTURE_DISK_FULL_BODY";
  } catch (...) {
  }
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupOk::TitleId, "IDS_AR_CAPTURE_FAILED_TITLE");
  parameters->addParam(PopupOk::BodyId, body);
  parameters->addParam(PopupOk::OkId, "IDS_OK");
  PopupManager::Instance().Show(PopupOk::POPUP_ID, parameters);
}

}  // namespace

void CaptureControls::Describe(Engine::Fields& fields) {
  fields("_photoButton", _photoButton);
  fields("_filmButton", _filmButton);
  fields("_filmStopButton", _filmStopButton);
  fields("_timerDisplay", _timerDisplay);
}

void CaptureControls::ArrangeTemplate() {
  Owner().Add<Engine::Image>().MakeInvisible();
  PutAt(_photoButton->Owner(), {0.5f, 0}, {0, 190}, {200, 200});
  PutAt(_filmButton->Owner(), {0.5f, 0}, {230, 190}, {140, 140});
  PutAt(_filmStopButton->Owner(), {0.5f, 0}, {0, 190}, {200, 200});
  PutAt(_timerDisplay->Owner(), {0.5f, 0}, {0, 340}, {300, 80});
  StyleLabel(*_timerDisplay, 60, Engine::TextAlignment::Centre);
}

Engine::PixelSize CaptureControls::GetVideoResolution(Engine::PixelSize screen, int32_t shorterSide) {
  const float scale = float(shorterSide) / float(std::max(std::min(screen.Width, screen.Height), 1));
  const auto size = [scale](int32_t pixels) { return (int32_t(scale * float(pixels)) + 3) / 4 * 4; };
  return {size(screen.Width), size(screen.Height)};
}

std::string CaptureControls::NewPath(const char* ending) const {
  const std::string time = Orvex::DateTime::FromUnixMilliseconds(GetWorld().Clock.UnixMilliseconds())
                               .ToLocal()
                               .ToText("yyyyMMdd-HH-mm-ss-fff");
  const Engine::Folder& folder = GetWorld().Get<Engine::Directories>().TemporaryCache;
  return folder.PathOf(std::string(FOLDER) + "/Fenrix-" + time + ending);
}

// --- Stages

void CaptureControls::OnEnabled() {
  // What was left when the game broke off.
  GetWorld().Get<Engine::Directories>().TemporaryCache.Delete(FOLDER);
  _listeners.Add(_photoButton->Clicked, this, &CaptureControls::CapturePhoto);
  _listeners.Add(_filmButton->Clicked, this, &CaptureControls::StartVideoCapture);
  _listeners.Add(_filmStopButton->Clicked, this, &CaptureControls::StopVideoCapture);
  Enter(Stage::Idle);
}

void CaptureControls::OnDisabled() { _film.reset(); }

void CaptureControls::Enter(Stage stage) {
  _stage = stage;
  _photoButton->Owner().SetActive(stage == Stage::Idle);
  _filmButton->Owner().SetActive(stage == Stage::Idle);
  _filmStopButton->Owner().SetActive(stage == Stage::Recording);
  _timerDisplay->Owner().SetActive(stage == Stage::Recording);
  StageChanged.Raise();
}

void CaptureControls::Finish(const Engine::Task<>& written, const Capture& capture) {
  const bool isInterrupted = std::exchange(_isInterrupted, false);
  if (!written.IsSuccessful()) {
    Enter(Stage::Idle);
    return TellFailure(written.Failure());
  }
  if (isInterrupted) {
    Enter(Stage::Idle);
    Start(KeepInterrupted(capture));
  } else {
    Show(capture);
  }
}

// Counts as taken.
void CaptureControls::Show(const Capture& capture) {
  const bool isPhoto = capture.Type == CaptureType::Photo;
  PlayerStatus& player = *PlayerSave::Instance().PlayerStatus;
  (isPhoto ? player.NumberArPhotosTaken : player.NumberArVideosTaken)++;
  isPhoto ? EventDelegate::FireArPhotosTakenEvent() : EventDelegate::FireArVideosTaken();
  AnalyticsUtilities::AddUserProperty(
      isPhoto ? &TrackingConfiguration::NbArPhoto : &TrackingConfiguration::NbArVideo, 1);
  Enter(Stage::Preview);
  Captured.Raise(capture);
}

// --- Photos

void CaptureControls::CapturePhoto() {
  if (_stage != Stage::Idle) return;
  Enter(Stage::TakingPhoto);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Shutter"));
  Start(TakePhoto(NewPath(".png")));
}

Engine::Routine CaptureControls::TakePhoto(std::string path) {
  co_await Engine::EndOfFrame();
  const Engine::PixelSize size = GetWorld().Get<Engine::Device>().Screen.PhysicalSize;
  const auto view =
      std::make_shared<const Engine::Drawing>(Engine::Painter::ViewOf(GetWorld(), size.Width, size.Height));
  const auto photo = Engine::New<Engine::Texture>("Photo", size.Width, size.Height);
  const Engine::Task<> written = Engine::RunInBackground([view, photo, path] {
    Engine::Picture picture(photo->Width, photo->Height);
    view->DrawAloneOn(picture);
    const uint8_t* const pixels = picture.Row(0);
    photo->Pixels.assign(pixels, pixels + size_t(photo->Width) * photo->Height * 4);
    SavePng(picture, path);
  });
  co_await Engine::Until([written] { return written.IsDone(); });
  const Capture capture{path, CaptureType::Photo, photo};
  Finish(written, capture);
}

// --- Videos

void CaptureControls::StartVideoCapture() {
  if (_stage != Stage::Idle) return;
  _isInterrupted = false;
  const std::string path = NewPath(".mp4");
  // Two cores that film and play at once would do neither smoothly.
  const int32_t shorterSide = std::thread::hardware_concurrency() > 2 ? SHORTER_SIDE : SHORTER_SIDE * 3 / 4;
  const Engine::PixelSize size =
      GetVideoResolution(GetWorld().Get<Engine::Device>().Screen.PhysicalSize, shorterSide);
  _film = std::make_unique<Engine::Film>(
      GetWorld(), Engine::Film::Settings{.Path = path, .Width = size.Width, .Height = size.Height});
  Enter(Stage::Recording);
  Start(RecordVideo(path));
}

void CaptureControls::StopVideoCapture() {
  if (_stage == Stage::Recording) Enter(Stage::Finishing);
}

Engine::Routine CaptureControls::RecordVideo(std::string path) {
  const Engine::Task<> written = _film->Ended();
  while (!written.IsDone()) {
    co_await Engine::EndOfFrame();
    _film->Step();
    const double left = MAX_DURATION - _film->Length();
    _timerDisplay->SetText(std::to_string(std::max(int(std::ceil(left)), 0)));
    if (left <= 0) StopVideoCapture();
    if (_stage == Stage::Finishing) _film->End();
  }
  _film.reset();
  const Capture capture{path, CaptureType::Video, nullptr};
  Finish(written, capture);
}

void CaptureControls::InterruptVideo() {
  if (_stage != Stage::Recording) return;
  _isInterrupted = true;
  StopVideoCapture();
}

// What can't be kept, perhaps because he hasn't said whether it may be, is shown as any other film.
Engine::Routine CaptureControls::KeepInterrupted(Capture capture) {
  const ArSaveToPhotos::Outcome outcome = co_await ArSaveToPhotos::Save(capture.Path, true);
  if (outcome == ArSaveToPhotos::Outcome::Saved) {
    ArAnalytics::Instance().Session.VideosSaved++;
    ToasterNotificationCenter::Instance().Post("IDS_AR_VIDEO_SAVED");
  } else if (_stage == Stage::Idle) {
    Show(capture);
  }
}

void CaptureControls::OnFocusChanged(bool hasFocus) {
  if (!hasFocus) InterruptVideo();
}
void CaptureControls::OnPauseChanged(bool isPaused) {
  if (isPaused) InterruptVideo();
}

// There is no other frame: the film is finished and kept before the game goes.
void CaptureControls::OnQuit() {
  if (!_film) return;
  const std::string path = _film->Path();
  const Engine::Task<> written = _film->Ended();
  _film->End();
  _film.reset();
  if (written.IsSuccessful() && !ArSaveToPhotos::SaveAtEnd(path)) FilmLeftOver::Keep(path);
}

}  // namespace Zal
