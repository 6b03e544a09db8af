// The two sides at the top of a battle: their names, their points, and what each is doing in this turn.
#pragma once
#include "battle/model/banner_action.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class BattleSideBanner : public Engine::Component {
 public:
  enum class State : int32_t { Empty, Ready, Active, Deactive };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetSide(const std::string& name, const Engine::Colour& colour);
  void SetPoints(int32_t points, int32_t pointsNeeded);
  void Show(State state, const std::string& action);

 private:
  Engine::Ref<Engine::GradientImage> _face, _glow;
  Engine::Ref<Engine::Text> _name, _points, _action;
};

class BattleTopBarFlow : public Engine::Component {
 public:
  using TypeAction = BannerAction;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { _listeners.Clear(); }

  BattleSideBanner& SideOf(int64_t playerSeatId) const;
  BattleSideBanner& SideOfTeam(int32_t teamIndex) const;
  void ShowSides();
  void Show(int64_t playerSeatId, BattleSideBanner::State state, BannerAction kind, int32_t id);
  std::string TextOf(int64_t playerSeatId, BannerAction kind, int32_t id) const;

  Engine::Ref<BattleSideBanner> _playerSide, _opponentSide;
  int64_t _shownAccount = 0;
  bool _playerChoseAction = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
