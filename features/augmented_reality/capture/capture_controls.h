// The buttons with which the player photographs and films his creature. Pictures show what the camera sees, without the
// interface. What he has taken opens in the preview; what can't be written is told to him.
#pragma once
#include <memory>

#include "engine/device/screen.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/rendering/texture.h"
#include "engine/video/film.h"

namespace Zal {

class CaptureControls : public Engine::Component {
 public:
  enum class CaptureType { Photo, Video };
  struct Capture {
    std::string Path;  // of its file
    CaptureType Type;
    Engine::Ptr<Engine::Texture> Photo;  // what is in the file, unless it is a video
  };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // What is shown follows from this alone, so that nothing can stay hidden.
  enum class Stage { Idle, TakingPhoto, Recording, Finishing, Preview };
  Stage CurrentStage() const { return _stage; }
  Engine::Event<> StageChanged;

  void CapturePhoto();
  void StartVideoCapture();
  void StopVideoCapture();
  // Something else has come up: the film goes to the player's own ones, without a preview unless that fails.
  void InterruptVideo();
  // The file is the preview's from now on, until that says that it has closed.
  Engine::Event<const Capture&> Captured;
  void OnPreviewClosed() { Enter(Stage::Idle); }

  static constexpr float MAX_DURATION = 30;  // seconds
  // As large as others can well play it, and in the screen's proportions.
  static constexpr int32_t SHORTER_SIDE = 720;  // of films, in pixels
  static Engine::PixelSize GetVideoResolution(Engine::PixelSize screen, int32_t shorterSide = SHORTER_SIDE);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFocusChanged(bool hasFocus) override;
  void OnPauseChanged(bool isPaused) override;
  void OnQuit() override;

  void Enter(Stage stage);
  Engine::Routine TakePhoto(std::string path);
  Engine::Routine RecordVideo(std::string path);
  void Finish(const Engine::Task<>& written, const Capture& capture);
  void Show(const Capture& capture);
  Engine::Routine KeepInterrupted(Capture capture);
  std::string NewPath(const char* ending) const;

  Engine::Ref<Engine::Button> _photoButton, _filmButton, _filmStopButton;
  Engine::Ref<Engine::Text> _timerDisplay;
  Stage _stage = Stage::Idle;
  bool _isInterrupted = false;
  std::unique_ptr<Engine::Film> _film;  // while there is one
};

}  // namespace Zal
