// Answers what records and the event hub ask about the player, out of his save. It is there as long as the
// save. What only other folders know is theirs to answer (game_answers.h).
#pragma once
#include "events/player_events.h"
#include "session/player/answered_game.h"

namespace Zal {

class PlayerSave;

class PlayerFacts : public AnsweredGame, public EventDelegate::PlayerExperience {
 public:
  explicit PlayerFacts(PlayerSave& save);
  ~PlayerFacts() override;
  PlayerFacts(const PlayerFacts&) = delete;
  PlayerFacts& operator=(const PlayerFacts&) = delete;

  // --- RunningGame
  int32_t PlayerLevel() const override;
  int64_t ResourceAmount(int32_t typeId) const override;
  int64_t ServerTime() const override;
  int64_t HighestTrophies() const override;
  int64_t CurrentTrophies() const override;
  int64_t SeasonalRank() const override;
  int32_t UnlockedRewardArena() const override;
  int32_t FinishedDroneGames() const override;
  int64_t SpecialOfferPurchases(const std::string& trackingId) const override;

  bool OwnsCollectible(const std::string& guid) const override;
  bool OwnsCreature(const std::string& speciesGuid) const override;
  Engine::Ptr<ICreature> FindCreature(const CreatureStaticData& species) const override;
  Engine::Ptr<ICreature> NewCreature(const std::string& speciesGuid, int32_t level) const override;
  std::string ChosenSkin(const CreatureStaticData& species) const override;
  bool IsInTeam(const std::string& speciesGuid) const override;
  int32_t CreaturesInMainDeck() const override;

  // --- PlayerExperience
  int32_t& Level() override;
  int64_t& Experience() override;
  int64_t& ExperienceToNextLevel() override;
  int64_t ExperienceOnCurve(int32_t level) const override;

 private:
  PlayerSave& _save;
};

}  // namespace Zal
