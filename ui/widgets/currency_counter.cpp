#include "ui/widgets/currency_counter.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/logging/log_wrapper.h"
#include "core/tween/animate.h"
#include "core/util/number_text.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/scene/world.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "session/player/resource_manager.h"

namespace Zal {

void CurrencyCounter::Describe(Engine::Fields& fields) {
  fields("_textComponent", _textComponent, Engine::OnSameObject{});
  fields("_typeId", _typeId);
  fields("_showMax", ShowsMax);
  fields("_lerpDuration", LerpDuration);
  fields("_easing", Easing);
}

void CurrencyCounter::SetResource(SorvelResourceType type) {
  const auto typeId = static_cast<int32_t>(type);
  if (std::exchange(_typeId, typeId) != typeId) _previousAmount.reset();
  _resourceData = nullptr;
  if (IsActiveAndEnabled()) Update();
}

void CurrencyCounter::SetResourceTypeData(const Engine::Ptr<ResourceTypeData>& resource) {
  if (resource != _resourceData) _previousAmount.reset();
  _resourceData = resource;
  if (IsActiveAndEnabled()) Update();
}

void CurrencyCounter::OnEnabled() {
  _listeners.Add(EventDelegate::CurrenciesChanged, [this](const auto&) { Update(); });
  _listeners.Add(EventDelegate::PlayCurrencyAnim, this, &CurrencyCounter::PlayAnimation);
  Update();
}

void CurrencyCounter::OnDisabled() { _increment = nullptr; }

void CurrencyCounter::Update() {
  if (!_resourceData) _resourceData = DataManager::Instance().GetResource<ResourceTypeData>(_typeId);
  if (!_resourceData) return LogWrapper::LogWarning("Warning : CurrencyCounter is missing a resourceData.");
  _nextAmount = ResourceManager::Instance().GetCurrencyAmount(_resourceData->TypeId);
  if (!_previousAmount) _previousAmount = _nextAmount;
  _increment = nullptr;
  if (_nextAmount == *_previousAmount) {
    UpdateText(_nextAmount, 1);
    return EndSequence();
  }
  const Tween<int64_t>::InterpolationFunction wholeNumbers = &Interpolation::Interpolate;
  _increment = std::make_unique<Tween<int64_t>>(LerpDuration, *_previousAmount, _nextAmount, wholeNumbers,
                                                TweenUtil::GetEasingFunction(Easing));
  _increment->OnUpdate.Add({this, &CurrencyCounter::UpdateText});
}

void CurrencyCounter::OnFrame() {
  if (!_increment || _increment->Play(GetWorld().Clock.Delta())) return;
  _increment = nullptr;
  EndSequence();
}

void CurrencyCounter::UpdateText(int64_t value, float /*progress*/) {
  const int64_t visualMax = _resourceData->GetVisualMax();
  std::string text = value > visualMax ? TextOfNumber(visualMax) + "+" : TextOfNumber(value);
  if (ShowsMax) text += "/" + TextOfNumber(_resourceData->GetGameplayMax());
  _textComponent->SetText(text);
}

void CurrencyCounter::EndSequence() {
  _textComponent->Colour = _resourceData->GetColor();
  _previousAmount = _nextAmount;
}

void CurrencyCounter::PlayAnimation(const Engine::Ptr<CurrencyResourceData>& currency) {
  if (!currency || currency != _resourceData) return;
  _bounce.Stop();
  _bounce = Start(Animate(0.35f, &Easing::Linear, [this](float progress) {
    // It grows as far as it has room: beside it is its icon.
    const float room = _textComponent->Rect().Width() / std::max(_textComponent->PreferredSize().X, 1.0f);
    const float wanted = 1 + 0.35f * std::sin(std::numbers::pi_v<float> * progress);
    const float scale = std::max(std::min(room, wanted), 1.0f);
    Owner().LocalScale = {scale, scale, 1};
  }));
}

}  // namespace Zal
