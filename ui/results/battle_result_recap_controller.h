// Shows the player the result of a battle that ended while he was away: the same screen as after any battle, over the
// main menu. What the server tells of such a battle is kept for it in Navigation_Persistent_Datas.
#pragma once
#include "battle/model/match_ended.h"
#include "engine/scene/component.h"

namespace Zal {

class BattleResultRecapController : public Engine::Component {
 private:
  void OnCreated() override;

  void Keep(bool isInProgress, const Engine::Ptr<MatchUpdate_MatchEnded>& end, bool isMissed);
  void LoadBattleResultBundle();
  static void Show(const MatchUpdate_MatchEnded& end);

  std::string _shown;  // the latest match whose result he has seen
};

}  // namespace Zal
