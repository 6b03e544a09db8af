#include "store/subscription/membership_section.h"

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "engine/painter/theme.h"
#include "store/purchases/in_app_purchase_controller.h"
#include "store/screens/store_item_offer.h"
#include "store/subscription/popup_vip_subscription.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 1016, HEIGHT = 250, MARGIN = 24, ICON = 180;
constexpr float TEXTS = WIDTH - ICON - 3 * MARGIN;

}  // namespace

void MembershipCard::Describe(Engine::Fields& fields) {
  fields("_plate", _plate, Engine::OnSameObject{});
  fields("_title", _title);
  fields("_description", _description);
  fields("_icon", _icon);
  fields("_buyButton", _buyButton);
}

void MembershipCard::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, HEIGHT});
  MakeSurface(*_plate, Engine::Theme::CARD.Bottom);
  _plate->IsRaycastTarget = true;
  PlacePart(*_title, {MARGIN, HEIGHT - 70, TEXTS, 50});
  PlacePart(*_description, {MARGIN, 112, TEXTS, 72});
  PlacePart(*_buyButton, {MARGIN, 20, 320, 84});
  PlacePart(*_icon, {WIDTH - ICON - MARGIN, (HEIGHT - ICON) / 2, ICON, ICON});
  StyleLabel(*_title, 38, Engine::TextAlignment::Left);
  StyleLabel(*_description, 28, Engine::TextAlignment::Left);
}

void MembershipCard::OnEnabled() {
  _listeners.Add(_buyButton->Button->Clicked, [this] { Offer(); });
}

void MembershipCard::Offer() const {
  if (_item->NeedsConnection()) return InAppPurchaseController::Instance().OfferToConnect();
  PopupVipSubscription::Open({.Item = _item});
  StoreItemOffer::TellInspected(*_item);
}

void MembershipCard::Show(const Ptr<StoreItem>& item) {
  _item = item;
  _title->SetText(Localize(item->Object->NameLoc));
  _description->SetText(Localize("IDS_VIP_SHORT"));
  _icon->ShowStandIn("crown");
  _buyButton->Action = Localize("IDS_VIP_JOIN");
  _buyButton->SetCost(item->Object->ItemCost);
}

// --- All of them

void MembershipSection::Describe(Engine::Fields& fields) { fields("_list", _list); }

void MembershipSection::ArrangeTemplate() {
  for (Engine::SceneObject* const part : {&Owner(), _list.Get()}) {
    auto& column = part->Add<Engine::VerticalLayoutGroup>();
    column.Spacing = 16;
    column.ControlsChildHeight = column.ControlsChildWidth = column.ExpandsChildWidth = true;
  }
}

bool MembershipSection::Show(const StoreSection& section, StoreFront) {
  const auto isSold = [](const Ptr<StoreItem>& item) { return item->IsOnSale(); };
  _cards.Show(section.Items | std::views::filter(isSold),
              [](MembershipCard& card, const Ptr<StoreItem>& item) { card.Show(item); });
  return _cards.Count() > 0;
}

bool MembershipSection::Press(const std::string& itemId) {
  for (size_t i = 0; i < _cards.Count(); i++) {
    if (_cards[i].ItemId() != itemId) continue;
    _cards[i].Offer();
    return true;
  }
  return false;
}

}  // namespace Zal
