// What tests of growth stand on: a player with creatures and resources.
#pragma once
#include <algorithm>

#include "commands/creatures/creature.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/toaster.h"

namespace Zal {

class GrowthFixture : public GamePopupFixture {
 protected:
  GrowthFixture() { _world.AddObject("Toasters").Add<ToasterNotificationCenter>(); }

  static Engine::Ptr<Creature> Own(const std::string& species, int32_t level) {
    const auto creature = Engine::New<Creature>();
    creature->CreatureDataId = species;
    creature->Level = level;
    creature->MilestoneLevel = -1;
    creature->Initialize();
    PlayerSave::Instance().AddCreature(creature);
    return creature;
  }
  static void Give(int32_t resource, int64_t amount) {
    TypeAmount given;
    given.ResourceType = resource;
    given.ResourceAmount = amount;
    ResourceManager::Instance().SetCurrencies({given});
  }
  static void Give(SorvelResourceType resource, int64_t amount) {
    Give(static_cast<int32_t>(resource), amount);
  }
  size_t Toasts() { return _world.FindAll<ToasterNotification>().size(); }
};

}  // namespace Zal
