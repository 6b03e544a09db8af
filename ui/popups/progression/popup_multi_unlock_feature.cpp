#include "ui/popups/progression/popup_multi_unlock_feature.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/params/parameters_validator.h"
#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "events/shell_events.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/movements.h"

namespace Zal {

namespace {
constexpr float TIME_TO_READ = 8;
}

// --- One feature

void UnlockedFeatureCard::Describe(Fields& fields) {
  fields("_icon", _icon);
  fields("_nameText", _nameText);
}

void UnlockedFeatureCard::ArrangeTemplate() {
  // A larger one would lie on a plate, as a button that leads there.
  _icon->Owner().Add<Engine::LayoutElement>().Prefer({100, 100});
  _nameText->FontSize = 28;
}

void UnlockedFeatureCard::Show(const UnlockedFeature& feature) {
  _icon->Sprite = feature.Sprite;
  _nameText->SetText(Localize(feature.TitleLoc));
  Start(PopIn(_icon->Owner()));
}

// --- All of them

void PopupMultiUnlockFeature::Open(const std::string& titleLoc, const Features& features,
                                   const std::string& descLoc) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(TITLE, titleLoc);
  parameters->addParam(SPRITES, features);
  parameters->addParam(DESCRIPTION, descLoc);
  PopupManager::Instance().Show(POPUP_ID, parameters);
  EventDelegate::OnHideBottomHud(BLOCKER_ID);
  EventDelegate::OnHideTopHud();
}

void PopupMultiUnlockFeature::Describe(Fields& fields) {
  fields("_unlockTitle", _unlockTitle);
  fields("_features", _features, Engine::Count{3});
  fields("_unlockDescription", _unlockDescription);
}

void PopupMultiUnlockFeature::SetPopupParameters(const Parameters& parameters) {
  _unlockTitle->SetText(Localize(parameters.getParam(TITLE)));
  _unlockDescription->SetText(Localize(parameters.getParam(DESCRIPTION)));
  const auto features = parameters.getParam(SPRITES);
  for (size_t i = 0; i < _features.size(); i++) {
    _features[i]->Owner().SetActive(i < features.size());
    if (i < features.size()) _features[i]->Show(features[i]);
  }
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Features_Unlocked"));
  Start(ShowAndGo());
}

Engine::Routine PopupMultiUnlockFeature::ShowAndGo() {
  co_await Engine::Seconds(TIME_TO_READ);
  ClosePopup();
}

void PopupMultiUnlockFeature::OnDisabled() {
  if (!UIManager::IsValid()) return;  // the game ends
  EventDelegate::OnShowBottomHud(BLOCKER_ID);
  EventDelegate::OnShowTopHud();
  UIManager::Instance().FreeAllInputs();
  EventDelegate::FireCloseMultiUnlockPopup();
}

}  // namespace Zal
