// What a species can do in battle, round by round, as players read it: as a text for people, and as JSON for tools. Of what
// prestige brings, only the reactive passives are in it.
#pragma once
#include "base/json/json_value.h"
#include "creatures/abilities/ability_model.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

class CreatureReport {
 public:
  // In the game's present language. With the attack and health of the player's own creature, if he has one.
  explicit CreatureReport(const CreatureStaticData& species);

  std::string Text() const;  // without rich-text tags
  std::string Json() const;

 private:
  using Array = Orvex::JsonValue::Array;
  using Object = Orvex::JsonValue::Object;

  void AddPrestige(const CreatureStaticData& species);
  void AddRound(const RoundData& round, const std::string& number);
  void AddPassive(const RoundData& round, const std::string& number, const Ptr<PassiveStaticData>& passive,
                  Object& told);
  void AddTinyPassive();

  void AddTitle(const std::string& title);
  // These answer what they add: nothing for an ability that doesn't exist.
  std::string AddAbility(AbilityModel model);
  std::string AddNamed(const std::string& name, const std::string& description);

  float _attack = 0, _health = 0;
  std::string _text;
  Object _json;
};

}  // namespace Zal
