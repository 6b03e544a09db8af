// The two sides at the top of a battle: their names, their points, and what each is doing in this turn.
#pragma once
#include "battle/match/unit.h"
#include "battle/model/banner_action.h"
#include "creatures/abilities/ability_icon_controller.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/battle/points/battle_player_profile.h"
#include "ui/battle/points/battle_points.h"
#include "ui/battle/points/knock_out_points.h"

namespace Zal {

class BattleSideBanner : public Engine::Component {
 public:
  enum class State : int32_t { Empty, Ready, Active, Deactive };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // What a side does: with an ability, or by sending in a creature, or neither.
  struct Action {
    std::string Text = {};
    Engine::Ref<Unit> Doer = {};
    Engine::Ptr<AbilityItem> Ability = {};
  };

  void SetSide(BattlePlayerProfile::Side side, int32_t teamIndex);
  void Show(State state, const Action& action);

 private:
  Engine::Ref<Engine::GradientImage> _face, _glow;
  Engine::Ref<BattlePlayerProfile> _profile;
  Engine::Ref<KnockOutPoints> _points;
  Engine::Ref<AbilityIconController> _ability;
  Engine::Ref<PreviewImageLoader> _creature;  // who comes in
  Engine::Ref<Engine::Text> _action;
};

class BattleTopBarFlow : public Engine::Component {
 public:
  using TypeAction = BannerAction;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  BattleSideBanner& PlayerSide() const { return *_playerSide; }

 private:
  void OnEnabled() override;
  void OnFrame() override;

  BattleSideBanner& SideOf(int64_t playerSeatId) const;
  void ShowSides();
  void Show(int64_t playerSeatId, BattleSideBanner::State state, BannerAction kind, int32_t id);
  BattleSideBanner::Action ActionOf(int64_t playerSeatId, BannerAction kind, int32_t id) const;

  Engine::Ref<BattleSideBanner> _playerSide, _opponentSide;
  Engine::Ref<BattlePoints> _balance;
  int64_t _shownAccount = 0;
  bool _playerChoseAction = false;
};

}  // namespace Zal
