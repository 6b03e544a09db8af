/*
 * Fills a popup about one reset token: name, picture, how many are held out of the maximum, and a
 * text. SetPopupParameters reads the token and wires both buttons, then ShowText picks the text
 * and decides whether the creatures button shows. That choice depends on whether the popup was
 * opened because the stock is full and on whether boosts are unlocked.
 */
#include "creatures/growth/popup_reset_token_info.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/battles/aep_tier.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/resource_kinds.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/navigation/navigation_steps.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

void PopupAEPResetTokenInfo::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_amount", _amount);
  fields("_message", _message);
  fields("_creaturesButton", _creaturesButton);
  fields("_closeButton", _closeButton);
}

void PopupAEPResetTokenInfo::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  const auto token = parameters.getParam(AEP_RESET_TOKEN_RESOURCE);
  // All that follows dereferences the token, so without one the popup closes at once.
  if (!token) return ClosePopup();
  const auto look = token->AEPResetTokenData.GetNoWarning();
  _title->SetText(Localize(look ? look->LocalizedFullName : token->GetResourceLocalizeKeyName()));
  _picture->LoadResourcePreviewImage(*token, IconStyle::NoBackground);
  _amount->SetText(Orvex::Format("{0}/{1}", ResourceManager::Instance().GetCurrencyAmount(token->TypeId),
                                 token->GetGameplayMax()));
  SetLabel(*_creaturesButton, Localize("IDS_TAB_CREATURES"));
  ShowText(*token, parameters.getParam(OPEN_FROM_FAILURE_POPUP));
  const Ptr<AEPResourceData> boost = token->AssociatedAEPResourceData.GetNoWarning();
  // Only the id is copied into the handler. It is 0 when the token has no boost, but ShowText
  // hides the button then.
  CloseOnClick(_creaturesButton, [type = boost ? boost->TypeId : 0] {
    EventDelegate::OnCloseMailNewsCenter();
    EventDelegate::FireCloseInventoryPopup();
    RosterNavigationWithAEPSorting::Perform(static_cast<SorvelResourceType>(type)).Forget();
  });
}

void PopupAEPResetTokenInfo::ShowText(const AEPResetTokenResourceData& token, bool isFull) {
  const auto look = token.AEPResetTokenData.GetNoWarning();
  const std::string stat = Localize(look ? look->LocalizedAttributeName : "");
  const Ptr<AEPResourceData> boost = token.AssociatedAEPResourceData.GetNoWarning();
  const bool isOpen = UnlockManager::Instance().IsUnlocked(Unlockable::AEPs);
  // Without a boost this is false for each creature, which leads to the second of the two texts
  // for a full stock.
  const bool isUseful = std::ranges::any_of(
      PlayerSave::Instance().OwnedCreatures(),
      [&](const auto& creature) { return boost && creature->GetAepAmount(boost->TypeId) > 0; });
  // With a full stock the button needs a creature that has some of this boost; otherwise unlocked
  // boosts are enough. If all creatures have 0 of it, a full stock hides the button even though
  // boosts are unlocked.
  _creaturesButton->Owner().SetActive(boost && (isFull ? isUseful : isOpen));
  if (isFull) {
    return _message->SetText(
        Localize(isUseful ? "IDS_REFUNDTOKEN_INVENTORY_FULL_A" : "IDS_REFUNDTOKEN_INVENTORY_FULL_B", {stat}));
  }
  if (isOpen) return _message->SetText(Localize("IDS_REFUNDTOKEN_INVENTORY_INFO_DESC", {stat}));
  // The configuration may be absent; the text then names level 0.
  const auto config = GetConfiguration<UnlockableConfiguration>();
  _message->SetText(Localize("IDS_REFUNDTOKEN_LOCKED",
                             {config ? config->GetUnlockableRequiredLevel(Unlockable::AEPs) : 0, stat}));
}

}  // namespace Zal
