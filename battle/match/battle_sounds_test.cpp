// Who only hears a battle can follow it.
#include <gmock/gmock.h>

#include "battle/match/battle_creature.h"
#include "battle/match/match_fixture.h"
#include "battle/model/ability_result.h"
#include "battle/model/result_parameters.h"
#include "engine/audio/audio_source.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_animation_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/battle_result_events.h"

namespace Zal {
namespace {

namespace Keys = ResultParameters;

class BattleSoundsTest : public MatchFixture {
 protected:
  BattleSoundsTest() {
    for (const int32_t unitId : {1, 2}) EventDelegate::OnUnitSetEnable(unitId, true);
  }

  // With their pitches.
  std::map<std::string, float> Playing() {
    std::map<std::string, float> sounds;
    for (const auto& source : _world.FindAll<Engine::AudioSource>())
      if (source->IsPlaying() && source->Clip) sounds[source->Clip->Name] = source->Pitch;
    return sounds;
  }
  // What is heard of a result when it is played; the sounds before it are over by then.
  std::string SoundOf(int32_t unitId, std::string_view type, const Ptr<BattleEffect>& effect = nullptr,
                      const std::string& special = "", bool isCritical = false) {
    _world.Step(10, 1.0f);
    const auto before = Playing();
    const auto result = New<Parameters>();
    result->addParam(Keys::VFX_KEY, ++_key);
    result->addParam(Keys::TARGETED_UNIT_ID, unitId);
    result->addParam(Keys::RESULT_TYPE, type);
    if (effect) result->addParam(Keys::BATTLE_EFFECT, effect);
    result->addParam(Keys::SPECIAL_EFFECTS, std::vector{special});
    result->addParam(Keys::IS_CRITICAL, isCritical);
    EventDelegate::OnPushVfx(result);
    EXPECT_EQ(Playing(), before) << "before it happens";
    EventDelegate::OnPlayAbilityVFX(_key);
    for (const auto& [name, pitch] : Playing())
      if (!before.contains(name)) return name;
    return "";
  }

  int32_t _key = 0;
};

TEST_F(BattleSoundsTest, WhatHappensToACreatureIsHeardAndToWhom) {
  const auto effect = [](EffectKind kind) { return BattleEffect::Create(kind); };
  EXPECT_EQ(SoundOf(1, Result::DAMAGE), "Sfx_Battle_Hit");
  EXPECT_EQ(Playing()["Sfx_Battle_Hit"], 1);
  EXPECT_EQ(SoundOf(2, Result::DAMAGE), "Sfx_Battle_Hit");
  EXPECT_LT(Playing()["Sfx_Battle_Hit"], 0.9f) << "it is the opponent's";
  EXPECT_EQ(SoundOf(2, Result::DAMAGE, nullptr, "", true), "Sfx_Battle_Critical");
  EXPECT_EQ(SoundOf(2, Result::DAMAGE, nullptr, "bl"), "Sfx_Battle_Deflected");
  EXPECT_EQ(SoundOf(1, Result::HEAL), "Sfx_Battle_Heal");
  EXPECT_EQ(SoundOf(1, Result::EFFECT, effect(EffectKind::Shield)), "Sfx_Battle_Shield");
  EXPECT_EQ(SoundOf(1, Result::EFFECT, effect(EffectKind::BuffAttack)), "Sfx_Battle_Strengthen");
  EXPECT_EQ(SoundOf(1, Result::EFFECT, effect(EffectKind::DebuffSpeed)), "Sfx_Battle_Weaken");
  EXPECT_EQ(SoundOf(1, Result::EFFECT, effect(EffectKind::InstantResisted)), "Sfx_Battle_Deflected");
  EventDelegate::FireGenerateDamageText(5, 1, false, false);
  EXPECT_TRUE(Playing().contains("Sfx_Battle_Bleeding"));
}

TEST_F(BattleSoundsTest, EachKindOfAbilityHasItsOwnVoiceAndBlow) {
  std::set<std::string> all;
  for (const int32_t ability : {0, 1, 2}) {
    _world.Step(10, 1.0f);
    const auto before = Playing();
    std::set<std::string> heard;
    EventDelegate::OnPlayAbility(1, 1, ability, "");
    // Voices are loaded when they are first needed.
    Engine::RepeatUntil([&heard] { return heard.size() == 2; },
                        [&] {
                          _world.Step(0.02f);
                          for (const auto& [name, pitch] : Playing())
                            if (!before.contains(name)) heard.insert(name);
                        });
    EXPECT_THAT(heard,
                testing::ElementsAre(testing::StartsWith("Sfx_Battle_"), testing::StartsWith("Voice_")));
    for (const std::string& name : heard) EXPECT_TRUE(all.insert(name).second) << name;
  }
}

TEST_F(BattleSoundsTest, WhoRejoicesIsSilentOnceTheResultSpeaks) {
  _world.Step(10, 1.0f);
  const auto before = Playing();
  dynamic_cast<BattleCreature&>(UnitOf(1)).SetState(CreatureState::VictoryIdle);
  std::string voice;
  ASSERT_TRUE(Engine::RepeatUntil([&voice] { return !voice.empty(); },
                                  [&] {
                                    _world.Step(0.02f);
                                    for (const auto& [name, pitch] : Playing())
                                      if (!before.contains(name)) voice = name;
                                  }));
  _world.Step(4, 0.05f);
  EXPECT_TRUE(Playing().contains(voice));
  EventDelegate::FireInitializeVictoryScreen(New<Parameters>(), 3, 0);
  _world.Step(4, 0.05f);
  EXPECT_FALSE(Playing().contains(voice));
}

}  // namespace
}  // namespace Zal
