// Says by which rules the battle is fought, what a place of the team asks of its creature, and what would be good for it: a
// line each, the latter two marked as met or not.
#pragma once
#include "engine/interface/text.h"
#include "ui/team_selection/slot_validator.h"

namespace Zal {

class RestrictionsViewer : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // What keeps all of the player's creatures from the place.
  enum class Lack { Nothing, Level, Everything };
  // Only what he lacks is crossed out. Recommendations wait for the creature in the place, which may be none.
  void Show(const SlotValidator& restrictions, const SlotValidator& recommendations, Lack lack,
            const Ptr<Creature>& creature);
  // Stands above all places.
  void SetBattleRules(std::vector<std::string> lines) { _battleRules = std::move(lines); }
  void Hide() { Owner().SetActive(false); }

 private:
  Engine::Ref<Engine::Text> _lines;
  std::vector<std::string> _battleRules;
};

}  // namespace Zal
