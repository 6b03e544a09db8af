// What tests of cards stand on: the game's data and pictures, and a player whose creatures the test chooses.
//
//   Meet("mossback", 5, 120);                                  // at level 0 he has only discovered it
//   CreatureIconRosterController& card = AddCard<CreatureIconRosterController>("mossback");
#pragma once
#include <algorithm>
#include <cstdlib>

#include "commands/creatures/creature.h"
#include "content/bundles/asset_bundle_manager.h"
#include "content/made/made_content.h"
#include "creatures/cards/base_icon_controller.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/painter/painter.h"
#include "engine/tasks/repeat_until.h"
#include "ui/widgets/widget_fixture.h"

namespace Zal {

class CardsFixture : public WidgetFixture {
 protected:
  CardsFixture() { AddMadeContent(_world); }

  static Engine::Ptr<CreatureStaticData> Species(const std::string& guid) {
    return DataManager::Instance().Data.CreatureStaticData.Find(guid);
  }
  static Engine::Ptr<Creature> Meet(const std::string& guid, int32_t level, int64_t dna) {
    const auto creature = Engine::New<Creature>();
    creature->CreatureDataId = guid;
    creature->Level = level;
    creature->Dna = dna;
    creature->Initialize();
    const auto resource = creature->Data->DnaResource();
    TypeAmount given;
    given.ResourceType = resource->TypeId;
    given.ResourceAmount = dna;
    ResourceManager::Instance().SetCurrencies({given});
    if (level > 0) {
      PlayerSave::Instance().AddCreature(creature);
    } else {
      PlayerSave::Instance().TryToDiscoverCreature(creature, false);
    }
    return creature;
  }
  // The first one in the upper left corner, and four in a row.
  template <class T>
  T& AddCard(const std::string& species, const Engine::Ptr<Parameters>& parameters = nullptr) {
    T& card = Add<T>(species);
    Engine::RectTransform& rectangle = Engine::RectOf(card);
    rectangle.SetAnchors({0, 1}, {0, 1});
    const auto place = static_cast<float>(_cards++);
    const float row = std::floor(place / 4);
    rectangle.SetAnchoredPosition({146 + 256 * (place - 4 * row), -200 - 310 * row});
    card.Initialize(Species(species), parameters);
    return card;
  }

  void LoadPortraits() {
    const auto areThere = [this] {
      const auto cards = _canvas.GetAllBelow<CreatureCard>();
      return std::ranges::none_of(cards, [](const auto& card) { return card->IsPortraitComing(); });
    };
    EXPECT_TRUE(Engine::RepeatUntil(areThere, [this] { _world.Step(1, 0.02f); }));
  }
  void LeavePicture(const char* name) {
    LoadPortraits();
    _world.Step(4, 0.2f);
    const char* folder = std::getenv("PICTURES");
    if (folder) SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/" + name + ".png");
  }

  AssetBundleManager& _bundles = _world.AddObject("Bundles").Add<AssetBundleManager>();

 private:
  int _cards = 0;
};

}  // namespace Zal
