#include "ui/widgets/section_shop_banner_view.h"

#include "data/records/resources/resource_type_data.h"
#include "engine/rendering/sprite.h"

namespace Zal {

void SectionShopBannerView::Describe(Engine::Fields& fields) {
  fields("_headerText", _headerText);
  fields("_currencyIcon", _currencyIcon);
  fields("_currencyCounter", _currencyCounter);
  fields("_timer", _timer);
}

void SectionShopBannerView::ArrangeTemplate() {
  SetCurrencyCounterActive(false);
  SetTimerActive(false);
}

void SectionShopBannerView::SetCurrencyCounterActive(bool isActive) {
  _currencyIcon->Owner().SetActive(isActive);
  _currencyCounter->Owner().SetActive(isActive);
}

void SectionShopBannerView::SetCurrencyCounterResourceTypeData(
    const Engine::Ptr<ResourceTypeData>& resource) {
  _currencyCounter->SetResourceTypeData(resource);
  _currencyIcon->Sprite = Engine::New<Engine::Sprite>(resource->DevName);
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
