// What the player sees happen to the creatures of a battle, and that the playback never waits in vain for it.
#include "base/toolbox/scene_extensions.h"
#include "battle/match/battle_asset_factory.h"
#include "battle/match/match_fixture.h"
#include "battle/match/unit_snapshot.h"
#include "battle/model/ability_phase.h"
#include "battle/model/ability_result.h"
#include "battle/model/match_update_parameters.h"
#include "battle/model/result_parameters.h"
#include "battle/scene/arena_scene.h"
#include "data/records/battles/vfx_data.h"
#include "engine/painter/painter.h"
#include "engine/rendering/camera.h"
#include "engine/rendering/mesh_renderer.h"
#include "engine/rendering/particle_system.h"
#include "engine/rendering/sprite_renderer.h"
#include "engine/tasks/repeat_until.h"
#include "engine/testing/expected_mistake.h"
#include "events/battle_effect_events.h"
#include "fx/battle/vfx_speed_transfer.h"
#include "fx/creatures/vfx_dust_controller.h"
#include "fx/effects/blood_manager.h"
#include "fx/effects/generic_vfx_component.h"

namespace Zal {
namespace {

class BattleEffectsTest : public MatchFixture {
 protected:
  BattleEffectsTest() {
    _match.GameModeAssetFactory().LoadFactory(GameMode::Pvp_Legacy);
    DefineArena(_world, "Battle_Test", "");
    (void)_world.Scenes.Load("Battle_Test", Engine::LoadMode::Additive);
    _world.Step();
    EventDelegate::FireAssignPlayers({0}, {{1}});
    for (const int32_t seat : {0, 1}) EventDelegate::OnAddUnitToBoard(seat, 0, seat + 1, false, true);
    Wait(2);
    _listeners.Add(EventDelegate::AbilityVfxDone, [this](int32_t key) { _done.push_back(key); });
    _listeners.Add(EventDelegate::AutoCompleteVfx, [this](int32_t key) { _done.push_back(key); });
  }

  static void Announce(int32_t key, std::string_view type, int32_t amount, bool isCritical = false) {
    const auto result = New<Parameters>();
    result->addParam(ResultParameters::VFX_KEY, key);
    result->addParam(ResultParameters::RESULT_TYPE, type);
    result->addParam(ResultParameters::TARGETED_UNIT_ID, 1);
    result->addParam(ResultParameters::AMOUNT, amount);
    result->addParam(ResultParameters::IS_CRITICAL, isCritical);
    EventDelegate::OnPushVfx(result);
  }
  static Ptr<BattleEffect> EffectOf(EffectKind kind, int32_t id) {
    const auto effect = BattleEffect::Create(kind);
    effect->TargetId = 1;
    effect->EffectId = id;
    if (const auto lasting = effect.As<BattleEffectDuration>()) lasting->Duration = 2;
    if (const auto counted = effect.As<BattleEffectAttackCount>()) counted->AttackCount = 2;
    if (const auto counted = effect.As<BattleEffectActivationCount>()) counted->ActivationCount = 2;
    return effect;
  }
  void Add(const Ptr<BattleEffect>& effect) {
    UnitOf(1).AddEffect(effect);
    EventDelegate::OnTriggerAddEffectVfx(1, effect);
  }
  void Remove(const Ptr<BattleEffect>& effect) {
    std::erase(UnitOf(1).Effects, effect);
    EventDelegate::OnTriggerRemoveEffectVfx(1, effect);
  }

  // The effects on the first creature by their templates' names, without those that are hidden.
  std::string Seen() {
    std::string seen;
    for (const Engine::SceneObject* child : UnitOf(1).Owner().Children()) {
      if (child->Name().starts_with("Vfx ") && child->IsActive()) seen += child->Name().substr(4 + 6) + " ";
    }
    return seen;
  }
  // Templates take real time to load, in which the game's stands still.
  bool WillBeSeen(const std::string& effects) {
    return Engine::RepeatUntil([&] { return Seen() == effects; }, [this] { _world.Step(0); });
  }
  void Wait(float seconds) {
    for (float past = 0; past < seconds; past += 0.1f) _world.Step(0.1f);
  }

  void LookAs(const std::string& name) {
    if (const char* folder = std::getenv("PICTURES"))
      SavePng(Engine::Painter::Paint(_world), std::string(folder) + "/" + name + ".png");
  }

  std::vector<int32_t> _done;
  Engine::Listeners _listeners;
};

TEST_F(BattleEffectsTest, HitsAndHealsLookDifferentAndEndTheWaitForThem) {
  Announce(300, Result::DAMAGE, -20);
  Announce(301, Result::DAMAGE, -40, true);
  Announce(302, Result::HEAL, 30);
  Wait(0.3f);
  EXPECT_EQ(Seen(), "");
  for (const int32_t key : {300, 301, 302}) EventDelegate::OnPlayAbilityVFX(key);
  EXPECT_TRUE(WillBeSeen("Hit BloodFromLeft HitCritical BloodFromLeft Heal "));
  EXPECT_TRUE(_done.empty());
  Wait(3);
  EXPECT_EQ(Seen(), "");
  EXPECT_EQ(_done, (std::vector<int32_t>{300, 301, 302}));
}

TEST_F(BattleEffectsTest, BloodFliesAwayFromTheBlow) {
  const auto hit = New<HitResult>();
  hit->TargetedUnitId = 1;
  hit->HitReact = HitResult::HitReactDirection::Right;
  Announce(300, Result::DAMAGE, -20);
  EventDelegate::TriggerVfxHitReactSet(hit);
  EventDelegate::OnPlayAbilityVFX(300);
  EXPECT_TRUE(WillBeSeen("Hit BloodFromRight "));
}

TEST_F(BattleEffectsTest, SpeedFliesToWhoIsFasterNow) {
  const auto flight = _world.Find<VfxSpeedTransfer>();
  ASSERT_TRUE(flight);
  const auto distanceTo = [&](int32_t unitId) {
    return (flight->Owner().Position() - UnitOf(unitId).Owner().Position()).Length();
  };
  int arrivals = 0;
  EventDelegate::FireStartSpeedTransfer(UnitOf(1).Owner(), UnitOf(2).Owner(), SpeedTransferType::Faster,
                                        [&] { arrivals++; });
  _world.Step(0.04f);
  EXPECT_LT(distanceTo(1), distanceTo(2));
  EXPECT_TRUE(flight->FindSibling<Engine::ParticleSystem>()->IsPlaying());
  Wait(1.5f);
  EXPECT_GT(distanceTo(1), distanceTo(2));
  EXPECT_FALSE(flight->FindSibling<Engine::ParticleSystem>()->IsPlaying());
  EXPECT_EQ(arrivals, 1);
}

TEST_F(BattleEffectsTest, WhatTheServerNoLongerTellsOfIsNoLongerSeen) {
  const auto shield = EffectOf(EffectKind::Shield, 7);
  Add(shield);
  EXPECT_TRUE(WillBeSeen("Shield25 "));
  UnitDescriptor afterwards(*SnapshotOf(UnitOf(1)));
  afterwards.StatusEffects = {EffectOf(EffectKind::Shield, 8)};
  UnitOf(1).UpdateValues(afterwards);
  Wait(3);
  EXPECT_EQ(Seen(), "Shield25 ") << "another one looks the same";
  afterwards.StatusEffects.clear();
  UnitOf(1).UpdateValues(afterwards);
  Wait(3);
  EXPECT_EQ(Seen(), "");
}

TEST_F(BattleEffectsTest, WinnersArePicturedWithoutThem) {
  Add(EffectOf(EffectKind::Shield, 7));
  EXPECT_TRUE(WillBeSeen("Shield25 "));
  const auto cloak = EffectOf(EffectKind::Invisible, 8);
  Add(cloak);
  EventDelegate::FireAddMaterialVfx(1, cloak);
  Wait(1);
  const auto result = New<Parameters>();
  result->addParam(MatchUpdateParameters::WINNER_ID, 0);
  EventDelegate::OnProcessMatchEnded(result);
  Wait(1);
  LookAs("Winners");
  EXPECT_EQ(Seen(), "");
}

TEST_F(BattleEffectsTest, WhatACreatureHasForGoodIsSeenForAMoment) {
  const auto passive = EffectOf(EffectKind::CounterAttack, 7).As<BattleEffectDuration>();
  passive->IsPassive = true;
  Add(passive);
  EXPECT_TRUE(WillBeSeen("Counter "));
  Wait(5);
  EXPECT_EQ(Seen(), "");
  const auto gained = EffectOf(EffectKind::CounterAttack, 8);
  Add(gained);
  EXPECT_TRUE(WillBeSeen("Counter "));
  Wait(5);
  EXPECT_EQ(Seen(), "Counter ");
  Remove(gained);
  Wait(3);
  EXPECT_EQ(Seen(), "") << "the passive one is still there";
}

TEST_F(BattleEffectsTest, WhatTheDataNameIsThere) {
  for (const char* guid : {"battle_effects", "sanctuary_effects", "lab_effects"}) {
    const auto list = DataLink<VfxDataList>(guid).Get();
    ASSERT_TRUE(list) << guid;
    for (const VfxDataItem& item : list->VfxList) {
      const auto data = list->Find(item.VfxName);
      ASSERT_TRUE(data) << item.VfxName;
      EXPECT_TRUE(Orvex::FindObject(UnitOf(1).Owner(), data->SceneObjectName)) << item.VfxName;
      for (const TemplateLink& look : {data->VfxMediumPrefab, data->VfxMediumPrefabCrit}) {
        const std::string name = look.Guid.substr(0, look.Guid.find('.'));
        EXPECT_TRUE(name.empty() || _world.Get<Engine::Templates>().IsDefined(name)) << item.VfxName;
      }
    }
  }
}

TEST_F(BattleEffectsTest, NobodyWaitsForWhatCannotBeSeen) {
  Announce(300, Result::DAMAGE, -20);
  Announce(301, Result::DAMAGE, -20);
  // Nothing ever comes of loading it.
  _world.Get<Engine::Templates>().Define("EffectHit",
                                         [](Engine::SceneObject&) { throw std::runtime_error("broken"); });
  const Engine::ExpectedMistake broken("broken");
  EventDelegate::OnPlayAbilityVFX(300);
  EXPECT_TRUE(Engine::RepeatUntil([&] { return !_done.empty(); }, [this] { _world.Step(0.1f); }));
  EXPECT_EQ(_done, std::vector<int32_t>{300});
  // The creature goes before it is hit.
  UnitOf(1).Owner().SetActive(false);
  EXPECT_EQ(_done, (std::vector<int32_t>{300, 301}));
}

TEST_F(BattleEffectsTest, WhatComesOftenIsUsedAgain) {
  const Engine::SceneObject* first = nullptr;
  for (const int32_t key : {300, 301}) {
    Announce(key, Result::HEAL, 20);
    EventDelegate::OnPlayAbilityVFX(key);
    EXPECT_TRUE(WillBeSeen("Heal "));
    _world.Step(0.1f);
    const Engine::SceneObject* const heal = UnitOf(1).Owner().FindChild("Vfx EffectHeal");
    EXPECT_EQ(std::exchange(first, heal), key == 300 ? nullptr : heal);
    _world.Step(0.3f);
    EXPECT_GT(Orvex::FindObject(UnitOf(1).Owner(), "One")->LocalScale.X, 0.2f) << "it moves anew";
    Wait(3);
    EXPECT_EQ(Seen(), "");
  }
  EXPECT_EQ(_done, (std::vector<int32_t>{300, 301}));
}

TEST_F(BattleEffectsTest, InThePlaceOfAMissingLookARingIsSeen) {
  TemplateLink& look = DataLink<VfxDataList>("battle_effects").Get()->Find("Heal")->VfxMediumPrefab;
  for (const char* missing : {"EffectThatNobodyMade.object", "no-such-asset"}) {
    const TemplateLink known = std::exchange(look, TemplateLink(missing));
    Announce(300, Result::HEAL, 20);
    EventDelegate::OnPlayAbilityVFX(300);
    look = known;
    EXPECT_TRUE(WillBeSeen("StandIn ")) << missing;
    Wait(3);
    EXPECT_EQ(std::exchange(_done, {}), std::vector<int32_t>{300});
  }
}

TEST_F(BattleEffectsTest, FeetRaiseDustWhileTheCreatureCanBeSeen) {
  const auto dust = [this] {
    int count = 0;
    for (const auto& particles : _world.FindAll<Engine::ParticleSystem>())
      if (particles->Owner().Name() == VfxDustController::DUST) count += particles->ParticleCount();
    return count;
  };
  const auto animator = UnitOf(1).Owner().FindChild("ModelRoot")->Get<Engine::Animator>();
  const auto jump = [&] {
    int most = 0;
    animator->SetTrigger("SwapIn");
    for (int i = 0; i < 30; i++) {
      _world.Step(0.05f);
      most = std::max(most, dust());
    }
    return most;
  };
  EXPECT_GT(jump(), 3);
  UnitOf(1).IsFaded = true;
  EXPECT_EQ(jump(), 0);
}

TEST_F(BattleEffectsTest, ACreatureMayGoAsSoonAsItsHitHasBeenSeen) {
  for (const int32_t key : {300, 301}) {
    Announce(key, Result::DAMAGE, -20);
    EventDelegate::OnPlayAbilityVFX(key);
  }
  EXPECT_TRUE(WillBeSeen("Hit BloodFromLeft Hit BloodFromLeft "));
  _listeners.Add(EventDelegate::AbilityVfxDone, [this](int32_t) { UnitOf(1).Owner().SetActive(false); });
  Wait(3);
  EXPECT_EQ(_done, (std::vector<int32_t>{300, 301})) << "each of them once";
}

TEST_F(BattleEffectsTest, EachEffectHasALookThatLastsAsLongAsIt) {
  for (int kind = 0; kind <= static_cast<int>(EffectKind::Wounded); kind++) {
    const auto effect = EffectOf(static_cast<EffectKind>(kind), 1);
    const bool isLasting{effect.As<BattleEffectDuration>()};
    Add(effect);
    const bool hasNone = effect->Is(EffectKind::Armor) || effect->Is(EffectKind::DestroyShields) ||
                         effect->Is(EffectKind::DodgeFeedback) || effect->Is(EffectKind::HealingOverTime) ||
                         effect->Is(EffectKind::OnOpponentEscape) || effect->Is(EffectKind::ReturnToHand) ||
                         effect->Is(EffectKind::Revenge);
    const auto isRight = [&] { return Seen().empty() == hasNone; };
    EXPECT_TRUE(Engine::RepeatUntil(isRight, [this] { _world.Step(0); })) << effect->GetEffectKey();
    Wait(3);
    EXPECT_EQ(Seen().empty(), hasNone || !isLasting) << effect->GetEffectKey();
    Remove(effect);
    Wait(1);
    EXPECT_EQ(Seen(), "") << effect->GetEffectKey();
  }
}

TEST_F(BattleEffectsTest, EffectsOfOneLookShowOnceAndStrongerOnesHideWeakerOnes) {
  const auto first = EffectOf(EffectKind::Stun, 1), second = EffectOf(EffectKind::Stun, 2);
  Add(first), Add(second);
  EXPECT_TRUE(WillBeSeen("Stun "));
  Remove(first);
  Wait(1);
  EXPECT_EQ(Seen(), "Stun ");
  Remove(second);
  Wait(1);
  EXPECT_EQ(Seen(), "");

  const auto weak = EffectOf(EffectKind::Shield, 3), strong = EffectOf(EffectKind::Shield, 4);
  weak.As<BattleEffectShield>()->ShieldLevel = 0.3f, strong.As<BattleEffectShield>()->ShieldLevel = 1;
  Add(weak), Add(strong);
  EXPECT_TRUE(WillBeSeen("Shield100 "));
  std::erase(UnitOf(1).Effects, strong);
  EventDelegate::OnTriggerBreakEffectVfx(1, strong);
  Wait(1);
  EXPECT_EQ(Seen(), "Shield50 ");
}

TEST_F(BattleEffectsTest, EffectsThatLoadTogetherKeepTheirOwnLengths) {
  Add(EffectOf(EffectKind::Stun, 1));
  Add(EffectOf(EffectKind::Cleanse, 2));
  EventDelegate::FireTriggerVfxSwap(1);
  EXPECT_TRUE(WillBeSeen("Stun Cleanse Return "));
  Wait(3);
  EXPECT_EQ(Seen(), "Stun ");
}

TEST_F(BattleEffectsTest, WhoDodgesLeavesAnImageWhereHeStood) {
  const auto result = New<Parameters>();
  result->addParam(ResultParameters::VFX_KEY, 300);
  result->addParam(ResultParameters::RESULT_TYPE, Result::DAMAGE);
  result->addParam(ResultParameters::TARGETED_UNIT_ID, 1);
  result->addParam(ResultParameters::SPECIAL_EFFECTS,
                   std::vector<std::string>{"rd", std::string(HitResult::BY_DODGE)});
  EventDelegate::OnPushVfx(result);
  EventDelegate::OnPlayAbilityVFX(300);
  EXPECT_TRUE(WillBeSeen("Hit AfterImage "));
  _world.Step(0.01f);
  const Engine::SceneObject& creature = UnitOf(1).Owner();
  const auto image = creature.FindChild("Vfx EffectAfterImage")->GetBelow<Engine::SkinnedRenderer>();
  const auto skin = creature.FindChild("ModelRoot")->GetBelow<Engine::SkinnedRenderer>();
  ASSERT_EQ(image->Bones.size(), skin->Bones.size());
  for (size_t i = 0; i < skin->Bones.size(); i++)
    EXPECT_LT((image->Bones[i]->Position() - skin->Bones[i]->Position()).Length(), 0.2f) << i;
  Wait(0.3f);
  LookAs("AfterImage");
  Wait(2);
  EXPECT_EQ(Seen(), "");
}

TEST_F(BattleEffectsTest, ASecondSkinStaysAsLongAsItsEffect) {
  const auto skin = UnitOf(1).Owner().GetBelow<Engine::SkinnedRenderer>();
  const auto effect = EffectOf(EffectKind::CheatDeath, 1);
  Add(effect);
  EXPECT_TRUE(WillBeSeen("SecondLife "));
  Wait(0.5f);
  ASSERT_EQ(skin->SharedMaterials.size(), 2u);
  EXPECT_GT(skin->SharedMaterials.back()->GetColour().A, 0.3f);
  LookAs("SecondLife");
  Remove(effect);
  Wait(1);
  EXPECT_EQ(skin->SharedMaterials.size(), 1u);
}

TEST_F(BattleEffectsTest, WhoWantsRevengeHasADoubleThatMovesWithHim) {
  EventDelegate::FireTriggerAddVfxOnRevenge(1);
  EXPECT_TRUE(WillBeSeen("Revenge "));
  Wait(0.5f);
  LookAs("Revenge");
  const Engine::SceneObject& creature = UnitOf(1).Owner();
  const auto copy = creature.FindChild("Vfx EffectRevenge")->GetBelow<Engine::SkinnedRenderer>();
  ASSERT_TRUE(copy);
  EXPECT_EQ(copy->Bones, creature.FindChild("ModelRoot")->GetBelow<Engine::SkinnedRenderer>()->Bones);
  EventDelegate::FireTriggerRemoveVfxOnRevenge(1);
  Wait(1);
  EXPECT_EQ(Seen(), "");
}

TEST_F(BattleEffectsTest, BloodReachesTheCameraOnlyWhenTheBlowWasHeavyEnough) {
  const auto drops = [this] {
    return Engine::Camera::Main(_world)->Owner().FindChild("Vfx EffectBloodOnLens") != nullptr;
  };
  const auto blow = New<Parameters>();
  blow->addParam(ResultParameters::VFX_NAMES, std::vector<std::string>{"BloodOnLens"});
  blow->addParam(ResultParameters::IS_CRITICAL, true);
  EventDelegate::OnTriggerVfxAttack(1, blow);
  Wait(0.3f);
  EXPECT_FALSE(drops());
  blow->setParam(ResultParameters::SHOULD_SHOW_BLOOD, true);
  EventDelegate::OnTriggerVfxAttack(1, blow);
  EXPECT_TRUE(Engine::RepeatUntil(drops, [this] { _world.Step(0.01f); }));
  Wait(0.2f);
  LookAs("BloodOnLens");
  Wait(2);
  EXPECT_FALSE(drops());
}

TEST_F(BattleEffectsTest, ACreatureDrawsLifeFromThoseItDevours) {
  const auto result = New<AbilityResult>();
  result->Attacker = Descriptor(5, ME);
  result->AbilityIndex = 3;  // its greedy maul
  result->BehaviourResults = {New<BehaviourResult>()};
  const auto damage = New<Result_Damage>();
  damage->HitResults = {New<HitResult>()};
  damage->HitResults.front()->TargetedUnitId = 2;
  result->BehaviourResults.front()->Results = {damage};

  const auto devourer = Descriptor(5, ME);
  devourer->CreatureId = "gloamveil";
  AddUnits({devourer});
  EventDelegate::OnAddUnitToBoard(0, 0, 5, false, true);
  EventDelegate::FireIntendedAbilityPhaseChangedEvent(result, {}, {}, AbilityPhase::CutSceneAbilityPhase);
  EventDelegate::OnTriggerVfxAttack(5, New<Parameters>());
  const auto stream = [this] { return UnitOf(5).Owner().GetBelow<Engine::LineRenderer>(); };
  ASSERT_TRUE(Engine::RepeatUntil([&] { return bool(stream()); }, [this] { _world.Step(0); }));
  Wait(0.2f);
  const std::vector<Engine::Vector3>& points = stream()->Points;
  ASSERT_FALSE(points.empty());
  EXPECT_LT((points.front() - UnitOf(2).Owner().Position()).Length(), 1);
  EXPECT_LT((points.back() - UnitOf(5).Owner().Position()).Length(), 1);
  Wait(2);
  EXPECT_FALSE(stream());
}

TEST_F(BattleEffectsTest, CreaturesOutsideBattlesHaveEffectsToo) {
  auto& effects = UnitOf(1).Owner().Add<GenericVfxFromAnimComponent>();
  effects.Initialize(UnitOf(1).Owner(), DataLink<VfxDataList>("lab_effects").Get(), UnitSize::Medium);
  effects.TriggerVfx("SkinOff,SkinOn");
  EXPECT_TRUE(WillBeSeen("Dust Glitter "));
  Wait(0.6f);
  LookAs("Sanctuary");
  Wait(2);
  EXPECT_EQ(Seen(), "");
}

// In the arena, from where the player looks.
TEST_F(BattleEffectsTest, ThePlayerCanTellThemApart) {
  int32_t key = 300;
  const auto hit = [&](std::string_view type, int32_t amount, bool isCritical) {
    Announce(++key, type, amount, isCritical);
    EventDelegate::OnPlayAbilityVFX(key);
  };
  LookAs("Nothing");
  const auto strike = New<Parameters>();
  strike->addParam(ResultParameters::VFX_NAMES, std::vector<std::string>{"Strike"});
  EventDelegate::OnTriggerVfxAttack(1, strike);
  EXPECT_TRUE(WillBeSeen("Strike "));
  Wait(0.2f);
  LookAs("Strike");
  Wait(2);
  hit(Result::DAMAGE, -20, false);
  EXPECT_TRUE(WillBeSeen("Hit BloodFromLeft "));
  Wait(0.3f);
  LookAs("Hit");
  Wait(3);
  hit(Result::DAMAGE, -20, true);
  EXPECT_TRUE(WillBeSeen("HitCritical BloodFromLeft "));
  Wait(0.3f);
  LookAs("HitCritical");
  Wait(3);
  hit(Result::HEAL, 20, false);
  EXPECT_TRUE(WillBeSeen("Heal "));
  Wait(0.7f);
  LookAs("Heal");
  Wait(3);
  for (const EffectKind kind :
       {EffectKind::Stun, EffectKind::DamageOverTime, EffectKind::Shield, EffectKind::BuffAttack,
        EffectKind::DebuffSpeed, EffectKind::Taunt, EffectKind::Lockdown, EffectKind::Vulnerable,
        EffectKind::Invisible, EffectKind::StunImmune, EffectKind::CheatDeath}) {
    const auto effect = EffectOf(kind, 9);
    Add(effect);
    EventDelegate::FireAddMaterialVfx(1, effect);
    EXPECT_TRUE(Engine::RepeatUntil([&] { return !Seen().empty(); }, [this] { _world.Step(0); }));
    Wait(0.7f);
    LookAs(effect->GetEffectKey());
    Remove(effect);
    Wait(2);
  }
}

TEST_F(BattleEffectsTest, PlayersWhoWantNoBloodSeeNone) {
  BloodManager& blood = _world.AddObject("Blood").Add<BloodManager>();
  blood.SetLocalSettingsBloodActive(false);
  Announce(300, Result::DAMAGE, -20);
  EventDelegate::OnPlayAbilityVFX(300);
  EXPECT_TRUE(WillBeSeen("Hit "));
}

}  // namespace
}  // namespace Zal
