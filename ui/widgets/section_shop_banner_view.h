// The banner above a section of a store: what it is, what the player has to spend there, and how long it
// lasts.
#pragma once
#include "engine/interface/image.h"
#include "ui/widgets/currency_counter.h"
#include "ui/widgets/timer.h"

namespace Zal {

class SectionShopBannerView : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetHeaderText(const std::string& text) { _headerText->SetText(text); }
  // Without one, there is no plate behind its parts.
  void SetColour(const Engine::Colour& colour);
  // Both are hidden until somebody sets them.
  void SetCurrencyCounterActive(bool isActive);
  void SetCurrencyCounterResourceTypeData(const Engine::Ptr<ResourceTypeData>& resource);
  void SetTimerActive(bool isActive) { _timer->Owner().SetActive(isActive); }
  void SetTimer(int64_t endInTimeMs, const std::string& preTextLocId, const Engine::Handler<>& callback);

 private:
  Engine::Ref<Engine::GradientImage> _ground;
  Engine::Ref<Engine::Text> _headerText;
  Engine::Ref<Engine::Image> _currencyIcon;
  Engine::Ref<CurrencyCounter> _currencyCounter;
  Engine::Ref<Timer> _timer;
};

}  // namespace Zal
