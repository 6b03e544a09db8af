// What records ask of the game about the player whose command it is (RunningGame). The feature that knows answers, in a file
// of its own:
//
//   const Area MEMBERSHIPS([](Answers& answers) { answers.HasActiveSubscription = &IsMember; });
//
// What no feature answers, and whatever is asked about nobody, is as for a new player. To have features answer one more
// question, add it here and to Rules, which asks.
#pragma once
#include <functional>

#include "backend/framework/forward.h"
#include "data/framework/running_game.h"

namespace Backend {

template <auto QUESTION>
class AnswerTo;

template <class Result, class... Asked, Result (Zal::RunningGame::*QUESTION)(Asked...) const>
class AnswerTo<QUESTION> {
 public:
  AnswerTo& operator=(std::function<Result(Account&, Asked...)> given) {
    _given = std::move(given);
    return *this;
  }
  Result operator()(Account* player, Asked... asked) const {
    return player && _given ? _given(*player, asked...) : (Zal::RunningGame().*QUESTION)(asked...);
  }

 private:
  std::function<Result(Account&, Asked...)> _given;
};

struct Answers {
  AnswerTo<&Zal::RunningGame::PlayerLevel> PlayerLevel;
  AnswerTo<&Zal::RunningGame::HasActiveSubscription> HasActiveSubscription;
  AnswerTo<&Zal::RunningGame::ResourceAmount> ResourceAmount;
  AnswerTo<&Zal::RunningGame::OwnsCollectible> OwnsCollectible;
  AnswerTo<&Zal::RunningGame::OwnsCreature> OwnsCreature;
  AnswerTo<&Zal::RunningGame::FindCreature> FindCreature;
  AnswerTo<&Zal::RunningGame::IsInSanctuary> IsInSanctuary;
  AnswerTo<&Zal::RunningGame::AreReleaseDatesSwitchedOff> AreReleaseDatesSwitchedOff;
  AnswerTo<&Zal::RunningGame::IsTutorialComplete> IsTutorialComplete;
  AnswerTo<&Zal::RunningGame::FinishedDroneGames> FinishedDroneGames;
  AnswerTo<&Zal::RunningGame::DroneModeGuid> DroneModeGuid;
  AnswerTo<&Zal::RunningGame::UnlockedRewardArena> UnlockedRewardArena;
  AnswerTo<&Zal::RunningGame::IsChapterCleared> IsChapterCleared;
  AnswerTo<&Zal::RunningGame::SpecialOfferPurchases> SpecialOfferPurchases;
};

}  // namespace Backend
