// The player chooses the picture that others see beside his name: on one tab those that everybody has, on another the badges
// that he has earned, the newest ones first.
#pragma once
#include "engine/interface/toggle.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/tab_group.h"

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

  Ref<Button> _pictureButton;
  Ref<PreviewImageLoader> _picture;
  int32_t _iconIndex = 0;
};

// Those that he has earned, the latest first.
std::vector<Engine::Ptr<PlayerBadgeData>> OwnBadges();

enum class PictureTab : int32_t { None, ForEverybody, Badges };

class PopupChoosePicture : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupChangeGamerIcon";
  static void Open(PictureTab tab);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void ShowPictures();
  Engine::Routine Choose(int32_t iconIndex);

  Ref<Text> _title;
  Ref<Engine::Toggle> _everybodysTab, _badgesTab;
  Ref<TabGroup<PictureTab>> _tabs;
  Ref<Text> _message;  // without any badge
  Ref<Engine::SceneObject> _pictures;
  Rows<PictureCell> _cells{_pictures};
  Ref<Button> _closeButton;
};

}  // namespace Zal
