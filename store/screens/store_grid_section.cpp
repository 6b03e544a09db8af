#include "store/screens/store_grid_section.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float BANNER_HEIGHT = 84, GAP = 16;
constexpr size_t COLUMNS = 3;
constexpr float LYING_HEIGHT = 250;

}  // namespace

auto StoreParts::CardFor(const StoreItem& item) const -> const Maker<StoreItemUiController>& {
  static const Maker<StoreItemUiController> USUAL =
      [](Engine::SceneObject& parent) -> StoreItemUiController& {
    return Engine::Instantiate(Engine::Template<StoreItemUiController>(), &parent);
  };
  const auto card = std::ranges::find_if(Cards, [&](const Card& each) { return each.IsFor(item); });
  return card == Cards.end() ? USUAL : card->Make;
}

void StoreGridSection::Describe(Engine::Fields& fields) {
  fields("_banner", _banner);
  fields("_grid", _grid);
}

void StoreGridSection::ArrangeTemplate() {
  auto& column = Owner().Add<Engine::VerticalLayoutGroup>();
  column.Spacing = GAP;
  column.ControlsChildHeight = column.ControlsChildWidth = column.ExpandsChildWidth = true;
  _banner->Owner().Add<Engine::LayoutElement>().PreferredHeight = BANNER_HEIGHT;
  _grid->Add<Engine::LayoutElement>();
}

bool StoreGridSection::Show(const StoreSection& section, StoreFront) {
  std::vector<Ptr<StoreItem>> items;
  std::ranges::copy_if(section.Items, std::back_inserter(items), [](const Ptr<StoreItem>& item) {
    return item->IsOnSale() || item->PurchasesLeft() == 0;  // what is sold out says when it comes again
  });
  ShowBanner(*section.Data);
  if (!HasCardsFor(items)) MakeCards(items), PlaceCards();
  for (size_t i = 0; i < items.size(); i++) {
    _cards[i]->Show(items[i], {.SubContext = section.Data->AnalyticSubContext});
  }
  return !items.empty();
}

bool StoreGridSection::Press(const std::string& itemId) {
  const auto card = std::ranges::find_if(
      _cards, [&itemId](const auto& each) { return each->Item()->Object->ItemId == itemId; });
  if (card != _cards.end()) (*card)->Press();
  return card != _cards.end();
}

void StoreGridSection::ShowBanner(const StoreSectionData& section) {
  _banner->SetHeaderText(section.TitleName.empty() ? "" : Localize(section.TitleName));
  if (section.TitleBackgroundColor != Engine::Colour()) _banner->SetColour(section.TitleBackgroundColor);
  const auto currency =
      DataManager::Instance().GetResource<CurrencyResourceData>(static_cast<int32_t>(section.HeaderCurrency));
  if (currency && section.HeaderCurrency != SorvelResourceType{})
    _banner->SetCurrencyCounterResourceTypeData(currency);
}

bool StoreGridSection::HasCardsFor(const std::vector<Ptr<StoreItem>>& items) const {
  return std::ranges::equal(_cards, items, [](const auto& card, const auto& item) {
    return card->Item()->Guid() == item->Guid() && card->Item()->IsTimed() == item->IsTimed();
  });
}

void StoreGridSection::MakeCards(const std::vector<Ptr<StoreItem>>& items) {
  for (const auto& card : _cards) GetWorld().Destroy(card->Owner());
  _cards.clear();
  const StoreParts& parts = GetWorld().Get<StoreParts>();
  for (const auto& item : items) {
    StoreItemUiController& card = parts.CardFor(*item)(*_grid);
    _cards.emplace_back(card);
  }
}

// The last row belongs to those that are left over; a card of its own lies on its side there.
void StoreGridSection::PlaceCards() {
  float top = 0;
  for (size_t first = 0; first < _cards.size();) {
    const size_t count = std::min(_cards.size() - first, COLUMNS);
    const float width = (Width + GAP) / float(count) - GAP;
    const float height = count == 1 ? LYING_HEIGHT : StoreItemUiController::HEIGHT;
    for (size_t i = 0; i < count; i++) {
      PlaceFromTop(*_cards[first + i], float(i) * (width + GAP), top, {width, height});
      _cards[first + i]->SetSize({width, height});
    }
    top += height + GAP;
    first += count;
  }
  const auto size = _grid->Get<Engine::LayoutElement>();
  size->Prefer({Width, std::max(top - GAP, 0.0f)});
}

}  // namespace Zal
