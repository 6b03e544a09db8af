// The player's side after a battle of several: a card for each creature. After a lost raid, its players vote
// here on fighting again; the screen is left when the last vote is there, or at once by who has had enough.
#pragma once
#include "commands/map/votes.h"
#include "engine/interface/button.h"
#include "engine/scene/template.h"
#include "ui/results/battle_result.h"
#include "ui/results/result_unit_card.h"

namespace Zal {

class ResultTeamInfo : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{1060, 640};
  static constexpr float HEIGHT_OF_CARDS = 140;        // their middle, above that of all this
  static constexpr float ALL_VOTE_RECEIVED_DELAY = 3;  // seconds

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void Show(const BattleResult& result);
  // The vote decides then when the screen is left.
  bool IsVoting() const { return _isVoting; }

  // Votes against it.
  void Decline();

  // With whether the player fights again.
  Engine::Event<bool> Left;
  // The others have decided without him. He leaves when he likes.
  Engine::Event<> VoteMissed;

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void AddCards(const BattleResult& result);
  static void ShowWounds(ResultUnitCard& card, const MatchResultUnit& unit, const BattleResult& result);
  void ShowRetry(bool isOffered);
  void Submit(bool isFor);
  void RegisterVote(const Ptr<VoteData>& vote);
  // The vote is over, and the line was away when the server said so.
  void LeaveUntold();
  Engine::Routine LeaveLater();
  void Leave(bool isRetrying);
  Engine::Routine LeaveWhenFree(bool isRetrying);

  Engine::Template<ResultUnitCard> _cardTemplate;
  Engine::Ref<Engine::SceneObject> _cardRow;
  std::map<int64_t, Engine::Ref<ResultUnitCard>> _cards;  // of people, by account
  Engine::Ref<Engine::Text> _question, _voteTimer;
  Engine::Ref<Engine::Button> _retryButton, _declineButton;
  std::map<int64_t, bool> _votes;  // the first of each
  int64_t _voteEnd = 0;
  std::optional<bool> _ownVote;
  bool _isVoting = false, _isDecided = false;
};

}  // namespace Zal
