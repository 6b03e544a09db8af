// What tests of widgets stand on: the game's own data and English texts, and an interface to put widgets on.
//
//   TEST_F(WidgetFixture, ...) {
//     Timer& timer = Add<Timer>("_timerText");
#pragma once
#include <gtest/gtest.h>

#include "base/localisation/authored_texts.h"
#include "base/localisation/localization_manager.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "engine/files/folder.h"
#include "engine/interface/canvas.h"
#include "engine/interface/interface_system.h"
#include "engine/interface/tap.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "session/player/player_facts.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

// A player who has done the first tutorial, since badges wait for that.
class ExperiencedPlayer : public PlayerFacts {
 public:
  ExperiencedPlayer() : PlayerFacts(PlayerSave::Instance()) {}
  bool IsTutorialComplete() const override { return true; }
};

class WidgetFixture : public testing::Test {
 protected:
  WidgetFixture() {
    const DataManagerRequiredData delivered(MakeAuthoredUnits(DataFiles(Engine::Folder("assets"))));
    DataManager::Instance().InitializeFromServer(delivered, nullptr, DataLoad::Full);
    _texts.Load(Orvex::JsonValue(Orvex::AuthoredTexts(Engine::Folder("assets")).Read("English")).ToJson());
  }

  // A copy of the widget's template, as screens have it.
  template <class T>
  T& Add(const std::string& name) {
    T& widget = Engine::Instantiate(Engine::Template<T>(), &_canvas);
    widget.Owner().SetName(name);
    return widget;
  }
  static void GivePlayer(SorvelResourceType type, int64_t amount) {
    TypeAmount given;
    given.ResourceType = static_cast<int32_t>(type);
    given.ResourceAmount = amount;
    ResourceManager::Instance().SetCurrencies({given});
  }
  static std::string TextOf(const Engine::Component& widget) {
    return widget.Owner().GetBelow<Engine::Text>()->GetText();
  }

  Engine::World _world;
  ExperiencedPlayer _player;
  Orvex::LocalizationManager& _texts = _world.AddObject("Texts").Add<Orvex::LocalizationManager>();
  UIManager& _interface = _world.AddObject("Interface").Add<UIManager>();
  Engine::SceneObject& _canvas = _world.AddObject("Screen").Add<Engine::Canvas>().Owner();
};

}  // namespace Zal
