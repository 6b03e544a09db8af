// A creature after the battle: its picture and level, and what is left of it. Above stands its name, or who brought it
// where several players fought together, and at its foot whether he wants to fight again.
#pragma once
#include "battle/model/match_data.h"
#include "battle/model/match_result_unit.h"
#include "commands/creatures/creature.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ResultUnitCard : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{236, 350};
  enum class Vote { None, Awaited, Yes, No };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  using Row = std::vector<Engine::Ref<ResultUnitCard>>;
  // Side by side around the middle of their parent, at a height of it. Many of them overlap.
  static void PlaceInRow(const Row& cards, float room, float height);

  void ShowUnit(const MatchResultUnit& unit);
  // Where wounds stay, in place of what it has left: how that has changed.
  void ShowHealth(const ICreature& creature, const CreatureHpState& before, const CreatureHpState& after);
  void ShowPlayer(const MatchAccount& account, bool isOwner);
  void ShowVote(Vote vote);

 private:
  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<PreviewImageLoader> _head, _playerPicture;
  Engine::Ref<Engine::Text> _playerName, _guild, _level, _state, _vote;
};

}  // namespace Zal
