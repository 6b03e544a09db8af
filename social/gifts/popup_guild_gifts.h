// What the members of the player's alliance have asked each other for, and the way to ask for something himself.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/scroll_view.h"
#include "social/gifts/gift_row.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

class PopupGuildGifts : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGuildGifts";
  static void Open();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnCreated() override;
  void OnFrame() override;
  void ShowGifts();
  void ShowRequestButton();
  GiftRow* FirstBelowView() const;
  void Request();

  Ref<Engine::Image> _background;
  Ref<Text> _title, _noGiftHint;
  Ref<Engine::ScrollView> _scrollRect;
  Ref<Button> _moreButton;  // leads to those that are out of view
  Ref<ButtonSimpleStates> _requestButton;
  Ref<Button> _closeButton;

  Ref<Engine::SceneObject> _container;
  Rows<GiftRow> _rows{_container};
  float _untilRefresh = 0;  // seconds
};

}  // namespace Zal
