#include "features/augmented_reality/interface/ar_options_menu.h"

#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/game_settings_configuration.h"
#include "engine/interface/label.h"
#include "events/augmented_reality_events.h"
#include "features/augmented_reality/scene/game_scene_manager.h"
#include "features/sanctuaries/interface/view_parts.h"
#include "platform/ar/ar_setup.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

bool OffersOcclusion() {
  const ArService* const service = ArSetup::Instance().Service();
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  return service && service->KnowsDepth() && (!settings || settings->EnableArEnvironmentalOcclusion);
}

}  // namespace

void AROptionsMenu::Describe(Engine::Fields& fields) {
  fields("_ground", _ground);
  fields("_brightness", _brightness);
  fields("_occlusion", _occlusion);
}

void AROptionsMenu::ArrangeTemplate() {
  Owner().Add<Engine::Image>().MakeInvisible();
  PutAt(_ground->Owner(), {1, 1}, {-370, -420}, {680, 320});
  PutAt(_brightness->Owner(), {1, 1}, {-370, -350}, {620, 120});
  PutAt(_occlusion->Owner(), {1, 1}, {-370, -490}, {620, 120});
  MakeSurface(*_ground, Engine::Hex(0x10202C, 0.8f));
}

void AROptionsMenu::OnCreated() {
  SetLabel(*_brightness, Localize("IDS_AR_BRIGHTNESS"));
  SetLabel(*_occlusion, Localize("IDS_AR_OCCLUSION"));
  _occlusion->Owner().SetActive(OffersOcclusion());
}

void AROptionsMenu::OnEnabled() {
  _open = OpenPanel([this] { Owner().SetActive(false); });
  _listeners.Add(_brightness->Changed,
                 [](bool) { GameSceneManager::Instance().Lighting().ToggleBrightMode(); });
  _listeners.Add(_occlusion->Changed, [this](bool) { ApplyOcclusion(); });
}

void AROptionsMenu::ApplyOcclusion() const {
  ArService* const service = ArSetup::Instance().Service();
  if (service) service->SetOcclusion(_occlusion->IsOn() && !GameSceneManager::Instance().IsScanning());
}

void AROptionsMenu::OnDisabled() {
  _open = {};
  EventDelegate::FireAROptionsMenuClosed();
}

}  // namespace Zal
