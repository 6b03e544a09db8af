// What the player has just photographed or filmed, over the whole screen: he keeps it among his own pictures, sends it to
// somebody, or throws it away.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/raw_image.h"
#include "engine/video/video_player.h"
#include "features/augmented_reality/capture/capture_controls.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class CapturePreview : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const CaptureControls::Capture& capture);
  // The file goes, unless it was kept or sent.
  void CleanupAndClose();
  Engine::Event<> Closed;

  // Larger videos are sent over a mobile network only when the player has agreed.
  static constexpr uint64_t MOBILE_DATA_THRESHOLD = 100;  // megabytes

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

  void TogglePlay();
  Engine::Routine Save();
  void Share();
  Engine::Routine DoShare();
  bool AsksBeforeSharing() const;

  Engine::Ref<Engine::GradientImage> _ground;
  Engine::Ref<Engine::RawImage> _picture;
  Engine::Ref<Engine::VideoPlayer> _video;
  Engine::Ref<Engine::Button> _playVideo;  // the whole picture
  Engine::Ref<Engine::Text> _playSign;
  Engine::Ref<Engine::Button> _deleteButton, _shareButton, _saveButton;
  std::string _path;  // empty for none
  CaptureControls::CaptureType _type = CaptureControls::CaptureType::Photo;
  OpenPanel _open;
};

}  // namespace Zal
