// Tells how it went with a reward link that the player opened: what he has got, or why he gets nothing. Over
// everything else, and usable whatever blocks the game meanwhile. When he goes on, EventDelegate::DeeplinkProceed
// tells.
#pragma once
#include "net/webservices/reward_response.h"
#include "ui/popups/popup.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/previews/resource_preview_loader.h"

namespace Zal {

class PopupDeeplink : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupDeeplink";
  using Resources = std::vector<OrvexNet::RewardRessource>;
  static constexpr Key<OrvexNet::RewardResponse> RESPONSE = "Response";
  static constexpr Key<Resources> RESOURCES = "Resources";

  static void OpenDeepLinkPopup(OrvexNet::RewardResponse rewardResponse, const Resources& resources);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnEnabled() override;

 private:
  // The first one that the game knows.
  void ShowResource(const Resources& resources);
  void Proceed();

  Ref<Text> _title;
  Ref<ResourcePreviewLoader> _icon;
  Ref<Text> _count;
  Ref<Text> _body;
  Ref<Button> _continueButton;
  std::optional<FreeInput> _free;
};

}  // namespace Zal
