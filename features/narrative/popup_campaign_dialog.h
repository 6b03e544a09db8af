// Somebody tells the player something: one dialog after the other, at a tap each. After the last one the popup closes and says
// so by EventDelegate::PopupCampaignDialogShown.
#pragma once
#include "creatures/cards/creature_card.h"
#include "data/records/map/narrative_data.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

using Engine::Ptr;

// An ability that somebody talks about.
class DialogAbility : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void Show(const CampaignDialogAbilityWrapper& ability);

 private:
  Ref<PreviewImageLoader> _icon;
  Ref<Text> _title, _description;
};

class PopupCampaignDialog : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCampaignDialogPlaceholder";
  static constexpr Key<Ptr<NarrativeData>> NARRATIVE_DATA = "NarrativeData";
  // Whether there is a button to leave before the end. That, and the device's back button, raise EventDelegate::GoBackToSagaMap.
  static constexpr Key<bool> CLOSE_BUTTON = "CloseButton";

  // Says so, and opens nothing, without NARRATIVE_DATA.
  static void OpenPopup(const Ptr<Parameters>& parameters);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  Action Done;  // called once, after the last dialog

 private:
  void OnEnabled() override;
  void SetPopupParameters(const Parameters& parameters) override;
  void Show(const CampaignNPCDialogData& dialog);
  void TapToContinue();
  void CloseDialog();

  Ref<Text> _title;
  Ref<PreviewImageLoader> _characterIcon;
  Ref<Text> _mainText;
  std::vector<Ref<CreatureCard>> _creatures;
  std::vector<Ref<DialogAbility>> _abilities;
  Ref<Button> _continueButton, _closeButton;

  std::vector<Ptr<CampaignNPCDialogData>> _dialogs;
  size_t _current = 0;
};

}  // namespace Zal
