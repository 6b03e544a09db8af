#include "ui/widgets/section_shop_banner_view.h"

#include "data/records/resources/resource_type_data.h"
#include "engine/rendering/sprite.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

void SectionShopBannerView::Describe(Engine::Fields& fields) {
  fields("_ground", _ground, Engine::OnSameObject{});
  fields("_headerText", _headerText);
  fields("_currencyIcon", _currencyIcon);
  fields("_currencyCounter", _currencyCounter);
  fields("_timer", _timer);
}

void SectionShopBannerView::ArrangeTemplate() {
  constexpr float MARGIN = 24, ICON = 52, COUNTER = 180, TIMER = 300;
  // From the right edge, in the middle of the banner's height; the heading has what they leave.
  const auto place = [](const Engine::Component& part, float right, Engine::Vector2 size) {
    PutPart(part.Owner(), {}, size);
    Engine::RectTransform& area = Engine::RectOf(part);
    area.SetAnchors({1, 0.5f}, {1, 0.5f});
    area.SetPivot({1, 0.5f});
    area.SetAnchoredPosition({-right, 0});
  };
  place(*_currencyCounter, MARGIN, {COUNTER, 50});
  place(*_currencyIcon, MARGIN + COUNTER + 8, {ICON, ICON});
  place(*_timer, MARGIN, {TIMER, 50});
  PutPart(_headerText->Owner(), {}, {500, 60});
  Engine::RectTransform& header = _headerText->Rect();
  header.SetAnchors({0, 0.5f}, {0, 0.5f});
  header.SetPivot({0, 0.5f});
  header.SetAnchoredPosition({MARGIN, 0});
  _headerText->SetText("");
  _headerText->FontSize = 40;
  _headerText->IsBold = true;
  _headerText->Alignment = Engine::TextAlignment::Left;
  SetCurrencyCounterActive(false);
  SetTimerActive(false);
  _ground->IsRaycastTarget = false;
  _ground->SetEnabled(false);
}

void SectionShopBannerView::SetColour(const Engine::Colour& colour) {
  MakeSurface(*_ground, colour);
  _ground->SetEnabled(true);
}

void SectionShopBannerView::SetCurrencyCounterActive(bool isActive) {
  _currencyIcon->Owner().SetActive(isActive);
  _currencyCounter->Owner().SetActive(isActive);
}

void SectionShopBannerView::SetCurrencyCounterResourceTypeData(
    const Engine::Ptr<ResourceTypeData>& resource) {
  _currencyCounter->SetResourceTypeData(resource);
  const auto picture = resource->GetRewardIconAssetId();
  const std::string name = picture ? picture->NameWithinBundle() : resource->DevName;
  _currencyIcon->Sprite = Engine::New<Engine::Sprite>(name.substr(0, name.find('.')));
  SetCurrencyCounterActive(true);
}

void SectionShopBannerView::SetTimer(int64_t endInTimeMs, const std::string& preTextLocId,
                                     const Engine::Handler<>& callback) {
  _timer->Callback.Clear();
  _timer->Callback.Add(callback);
  _timer->SetPreTextLocId(preTextLocId);
  _timer->NetTimer.SetEndIn(endInTimeMs, TimeUnit::Millisecond);
  SetTimerActive(true);
  _timer->StartTimer();
}

}  // namespace Zal
