#include "features/inventory/resource_popups.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/cards/roster_global_state.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/scene/world.h"
#include "events/reward_events.h"
#include "events/shell_events.h"
#include "features/navigation/navigation_steps.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/resource_manager.h"

namespace Zal {

// --- What all have

void ResourcePopup::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_picture", _picture);
  fields("_amountText", _amountText);
  fields("_message", _message);
  fields("_useButton", _useButton);
  fields("_closeButton", _closeButton);
}

void ResourcePopup::OnEnabled() {
  Popup::OnEnabled();
  EventDelegate::OnHideBottomHud(Owner().Name());
  CloseOnClick(_closeButton);
}

void ResourcePopup::OnDisabled() { EventDelegate::OnShowBottomHud(Owner().Name()); }

void ResourcePopup::Show(const ResourceTypeData& resource, const Explanation& explanation) {
  _title->SetText(explanation.Title);
  _message->SetText(explanation.Text);
  _picture->LoadResourcePreviewImage(resource, IconStyle::NoBackground);
  const int64_t amount = ResourceManager::Instance().GetCurrencyAmount(resource.TypeId);
  _amountText->SetText(Orvex::Format("{0}/{1}", amount, resource.GetGameplayMax()));
  _amountText->Colour = resource.GetColor();
  _useButton->Owner().SetActive(bool(explanation.Use));
  SetLabel(*_useButton, Localize(explanation.UseKey));
  // What was opened on the way here closes as well.
  _listeners.Add(_useButton->Clicked, [this, use = explanation.Use] {
    const Action goThere = use;  // outlives the popup
    ClosePopup();
    EventDelegate::OnCloseMailNewsCenter();
    EventDelegate::FireCloseInventoryPopup();
    goThere();
  });
}

// --- Generic DNA

void PopupGenericDnaInventoryInfo::SetPopupParameters(const Parameters& parameters) {
  Show<GenericDNAResourceData>(parameters, GDNA_RESOURCE, [](const GenericDNAResourceData& dna, bool isFull) {
    Explanation told{.Title = Localize(dna.GetResourceLocalizeKeyName())};
    const bool isUnlocked = UnlockManager::Instance().IsUnlocked(Unlockable::GenericDna);
    const auto unlocking = UnlockManager::Instance().DataOf(Unlockable::GenericDna);
    told.Text =
        isFull ? Localize("IDS_GENERIC_DNA_OVERFLOW_DESC", {told.Title}) : Localize("IDS_GENERIC_DNA_DESC");
    if (!isUnlocked && unlocking)
      told.Text += "\n\n" + Localize("IDS_GENERIC_DNA_LOCKED", {unlocking->RequiredLevel});
    if (isUnlocked)
      told.Use = [] { RosterNavigationOpenToSection::Perform(RosterSection::Collection).Forget(); };
    return told;
  });
}

// --- Tickets

void PopupIOTTicketCollectFailure::SetPopupParameters(const Parameters& parameters) {
  Show<IOTTicketResource>(parameters, IOT_TICKET_RESOURCE, [](const IOTTicketResource& ticket, bool) {
    Explanation told{.Title = Localize(ticket.GetResourceLocalizeKeyName()),
                     .Text = Localize("IDS_GENERIC_INVENTORY_LIMIT_REACHED"),
                     .UseKey = "IDS_ISLE_TO_ISLES"};
    const auto& way = Engine::World::Current().Get<WayToIsles>();
    if (way.IsOpen()) told.Use = way.Go;
    return told;
  });
}

}  // namespace Zal
