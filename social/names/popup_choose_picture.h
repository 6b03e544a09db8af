// The player chooses the picture that others see beside his name, among those that everybody has and the badges that he has
// earned.
#pragma once
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"

namespace Zal {

struct PlayerBadgeData;

class PictureCell : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(int32_t iconIndex, bool isChosen);
  // Raised with the picture's number.
  Engine::Event<int32_t> Chosen;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }

  Ref<Button> _pictureButton;
  Ref<PreviewImageLoader> _picture;
  int32_t _iconIndex = 0;
  Engine::Listeners _listeners;
};

class PopupChoosePicture : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupChangeGamerIcon";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void ShowPictures();
  Engine::Routine Choose(int32_t iconIndex);

  Ref<Text> _title;
  Ref<Engine::SceneObject> _pictures;
  Rows<PictureCell> _cells{_pictures};
  Ref<Button> _closeButton;
};

}  // namespace Zal
