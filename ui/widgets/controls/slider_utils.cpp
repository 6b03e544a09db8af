#include "ui/widgets/controls/slider_utils.h"

#include "data/framework/running_game.h"
#include "events/store_events.h"

namespace Zal {

// --- What changes with the value

void SliderUtils::SliderColorBehaviourAgent::Describe(Engine::Fields& fields) {
  fields("_image", Image);
  fields("_idleColor", IdleColor);
  fields("_activatedColor", ActivatedColor);
  fields("_threshold", Threshold);
}
void SliderUtils::SliderTextureBehaviourAgent::Describe(Engine::Fields& fields) {
  fields("_image", Image);
  fields("_idleSprite", IdleSprite);
  fields("_activatedSprite", ActivatedSprite);
  fields("_threshold", Threshold);
}
void SliderUtils::SliderActiveBehaviourAgent::Describe(Engine::Fields& fields) {
  fields("_gameObject", Object);
  fields("_threshold", Threshold);
}

void SliderUtils::Describe(Engine::Fields& fields) {
  fields("_slider", _slider, Engine::OnSameObject{});
  fields("_colorChangeAgents", ColorChangeAgents);
  fields("_textureChangeAgents", TextureChangeAgents);
  fields("_activateChangeAgents", ActivateChangeAgents);
}

void SliderUtils::OnFrame() {
  const float value = _slider->Value();
  for (const auto& [image, idle, activated, threshold] : ColorChangeAgents) {
    if (image) image->Colour = value >= threshold ? activated : idle;
  }
  for (const auto& [image, idle, activated, threshold] : TextureChangeAgents) {
    if (image) image->Sprite = value >= threshold ? activated : idle;
  }
  for (const auto& [object, threshold] : ActivateChangeAgents) {
    if (object) object->SetActive(value >= threshold);
  }
}

// --- The player's level

void SliderColors::Describe(Engine::Fields& fields) {
  fields("ExpOutColor", ExpOutColor);
  fields("ExpInColor", ExpInColor);
  fields("ExpBgColor", ExpBgColor);
  fields("ExpFillColor", ExpFillColor);
}

void PlayerLevelSliderUiController::Describe(Engine::Fields& fields) {
  fields("ExpOut", ExpOut, Engine::LeftEmpty{});
  fields("ExpIn", ExpIn, Engine::LeftEmpty{});
  fields("ExpBg", ExpBg, Engine::LeftEmpty{});
  fields("ExpFill", ExpFill, Engine::LeftEmpty{});
  fields("DefaultColors", DefaultColors);
  fields("VipColors", VipColors);
}

void PlayerLevelSliderUiController::OnEnabled() {
  _listeners.Add(EventDelegate::SubscriptionStatusCheckDone, this,
                 &PlayerLevelSliderUiController::ApplyColors);
  ApplyColors(RunningGame::Current().HasActiveSubscription());
}

void PlayerLevelSliderUiController::ApplyColors(bool isSubscribed) {
  const SliderColors& colours = isSubscribed ? VipColors : DefaultColors;
  const auto colour = [](const Engine::Ref<Engine::Image>& image, const Engine::Colour& chosen) {
    if (image) image->Colour = chosen;
  };
  colour(ExpOut, colours.ExpOutColor);
  colour(ExpIn, colours.ExpInColor);
  colour(ExpBg, colours.ExpBgColor);
  colour(ExpFill, colours.ExpFillColor);
}

}  // namespace Zal
