// Tells what a token is for that takes boosts back, and how many the player has. From there he comes to his creatures,
// those strongest in its stat first.
#pragma once
#include "engine/core/ptr.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class PopupAEPResetTokenInfo : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupAEPResetTokenInfo";
  // The same, for tokens that there is no room for.
  static constexpr std::string_view POPUP_ID_COLLECT_FAILURE = "PopupTokenCollectFailure";
  // What callers pass: Ptr<AEPResetTokenResourceData>, and a bool for the second popup.
  static constexpr Key<Engine::Ptr<AEPResetTokenResourceData>> AEP_RESET_TOKEN_RESOURCE =
      "AEP_Reset_Token_Resource";
  static constexpr Key<bool> OPEN_FROM_FAILURE_POPUP = "Open_From_Failure_Popup";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void ShowText(const AEPResetTokenResourceData& token, bool isFull);

  Ref<Text> _title;
  Ref<ResourcePreviewLoader> _picture;
  Ref<Text> _amount;
  Ref<Text> _message;
  Ref<Button> _creaturesButton;
  Ref<Button> _closeButton;
};

}  // namespace Zal
