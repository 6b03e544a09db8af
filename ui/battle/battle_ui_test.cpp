#include "battle/match/match_fixture.h"
#include "battle/model/battle_input_parameters.h"
#include "battle/model/result_parameters.h"
#include "commands/creatures/creature.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/message_parameters.h"
#include "engine/interface/tap.h"
#include "engine/rendering/sprite.h"
#include "engine/tasks/repeat_until.h"
#include "events/battle_choice_events.h"
#include "events/battle_effect_events.h"
#include "events/battle_hud_events.h"
#include "events/command_events.h"
#include "events/health_bar_events.h"
#include "events/session_events.h"
#include "ui/battle/banners/connection_banners.h"
#include "ui/battle/battle_ui_controller.h"
#include "ui/battle/intro/face_off_player_card.h"
#include "ui/popups/generic/popup_basic.h"
#include "ui/shell/ui_manager.h"
#include "ui/widgets/tooltip.h"

namespace Zal {
namespace {

class BattleUiTest : public MatchFixture {
 protected:
  explicit BattleUiTest(GameMode mode = GameMode::Pvp_Legacy) {
    _match.Settings.GameMode = mode;
    EventDelegate::ExecuteCommand.Add([this](const std::string& id, const Ptr<Parameters>& choice) {
      _sent = id;
      _choice = choice;
    });
    _world.AddObject("Camera").Add<Engine::Camera>().Owner().Tag = Engine::Camera::MAIN_TAG;
    UnitOf(1).Owner().LocalPosition = {-2, -2, 12};
    UnitOf(2).Owner().LocalPosition = {2, 1, 18};
    _ui = Engine::Instantiate(Engine::Template<BattleUiController>());
    const auto started = New<Parameters>();
    started->addParam(MatchUpdateParameters::START_TIME, 1000);
    EventDelegate::OnMatchStarted(started);
    _world.Step(20);
  }
  static void EnterPhase(MatchPhase phase) {
    EventDelegate::OnIntendedPhaseChanged.Raise(MatchPhase::Unknown, phase);
  }
  template <class T>
  T& Part(std::string_view name) {
    return *Orvex::FindObject(_ui->Owner(), name)->template Get<T>();
  }

  // What rises over creatures, from below, each from the foot of its letters to their top.
  std::vector<std::pair<float, float>> RisingLines() {
    std::vector<std::pair<float, float>> lines;
    for (const auto& text : _world.FindAll<DamageTextComponent>()) {
      const auto words = text->Owner().Get<Engine::Text>();
      const Engine::Rectangle area = Engine::RectOf(text->Owner()).WorldRectangle();
      const float unit = area.Height / Engine::RectOf(text->Owner()).Height(), top = area.Y + area.Height;
      if (words->Colour.A > 0) lines.emplace_back(top - words->FontSize * unit, top);
    }
    std::ranges::sort(lines);
    return lines;
  }

  Engine::Ref<BattleUiController> _ui;
  std::string _sent;
  Ptr<Parameters> _choice;
};

TEST_F(BattleUiTest, AnAbilityIsChosenOnceAndOfferedAgainWhenItIsRefused) {
  EnterPhase(MatchPhase::ActionChoice);
  const auto head =
      _ui->Owner().GetBelow<CardSlot>()->Owner().GetBelow<PreviewImageLoader>(Engine::Search::All);
  EXPECT_TRUE(Engine::RepeatUntil(
      [&] { return head->Owner().Get<Engine::Image>()->Sprite && head->Owner().IsActive(); },
      [this] { _world.Step(1, 0.02f); }));
  EnglishPictures::Save(_world, "Battle");
  const auto slots = _ui->Owner().GetAllBelow<AbilitySlotController>();
  ASSERT_GE(slots.size(), 2u);
  Engine::Tap(*slots[0]);
  EXPECT_EQ(_sent, CommandIds::ACTION_CHOICE);
  EXPECT_EQ(_choice->getParam(BattleInputCommandParameters::ACTION), "a");
  EXPECT_EQ(_choice->getParam(BattleInputCommandParameters::ABILITY_UNIT_ID), 1);
  int emptied = 0;
  EventDelegate::ShowEmptyBannerEvent.Add([&emptied](int64_t) { emptied++; });
  EventDelegate::FireActionChoiceRefused(ME, "a");
  EXPECT_EQ(emptied, 1) << "what he chose stands at the top";
  _world.Step();
  EXPECT_EQ(slots[0]->Mode(), AbilitySlotController::SlotMode::AbilityReady);
  EXPECT_EQ(Engine::WhatBlocksTap(*slots[0]), "");

  EventDelegate::FireActionChoose(ME);
  _world.Step();
  EXPECT_NE(Engine::WhatBlocksTap(*slots[0]), "") << "the turn is the opponent's";
  EnterPhase(MatchPhase::ActionResolution);
  EnterPhase(MatchPhase::ActionChoice);
  _world.Step();
  EXPECT_EQ(Engine::WhatBlocksTap(*slots[0]), "") << "the slots come back";
}

TEST_F(BattleUiTest, TheOpponentsCreatureWearsItsOwnSkin) {
  const auto own = New<Creature>();
  own->CreatureDataId = "mossback";
  own->SkinId = "mossback_skin";
  own->Initialize();
  PlayerSave::Instance().AddCreature(own);
  const auto theirs = Descriptor(5, OPPONENT);
  theirs->CreatureId = "mossback";
  AddUnits({theirs});
  EventDelegate::FireShowActiveBanner(1, BannerAction::SwapInitiated, 5);
  const auto picture =
      Orvex::FindObject(Part<BattleSideBanner>("_opponentSide").Owner(), "_creature")->Get<Engine::Image>();
  ASSERT_TRUE(Engine::RepeatUntil([&] { return bool(picture->Sprite); }, [this] { _world.Step(1, 0.02f); }));
  EXPECT_EQ(picture->Sprite->Name, "Mossback");
}

TEST_F(BattleUiTest, WhoHasFallenIsReplacedByTheCreatureThatThePlayerPicks) {
  UnitOf(1).CurrentHp = 0;
  EventDelegate::FireRemoveUnitFromBoardEvent(1, false, true);
  EnterPhase(MatchPhase::ReplacementChoice);
  _world.Step(2);
  EnglishPictures::Save(_world, "Replacement");
  for (const auto& card : _ui->Owner().GetAllBelow<CardSlot>()) {
    const bool isNext = card->AssignedUnit()->Id == 3;
    EXPECT_EQ(card->Mode(), isNext ? CardSlot::SlotMode::Normal : CardSlot::SlotMode::Death);
    if (isNext) Engine::Tap(*card);
  }
  EXPECT_EQ(_sent, CommandIds::REPLACEMENT_CHOICE);
  EXPECT_EQ(_choice->getParam(BattleInputCommandParameters::UNIT_ID), 3);
}

TEST_F(BattleUiTest, ARefusedTurnCanBeConfirmedAgain) {
  EnterPhase(MatchPhase::ActionChoice);
  EventDelegate::FireAllAbilitiesChosenEvent();
  _world.Step();
  const auto& button = Part<Engine::Button>("_confirmButton");
  Engine::Tap(button);
  EXPECT_EQ(_sent, CommandIds::END_ACTION_CHOICE);
  EXPECT_NE(Engine::WhatBlocksTap(button), "");
  _choice->getParam(MessageParameters::WHEN_FAILED)();
  _world.Step();
  EXPECT_EQ(Engine::WhatBlocksTap(button), "");
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
}

// Friends have badges, the computer has the creature that leads its team.
TEST_F(BattleUiTest, BeforeABattleNobodyIsTakenForOneOfHisCreatures) {
  _match.ResetMatchValues();  // they aren't in the battle yet
  _match.Settings.GameMode = GameMode::FriendlyChallenge;
  const auto match = New<MatchData>();
  for (const int64_t account : {ME, int64_t{-30}}) {
    match->Accounts.push_back(New<MatchAccount>());
    match->Accounts.back()->AccountId = account;
    const auto creature = New<Creature>();
    creature->CreatureDataId = "anvilmaw";
    creature->Level = 11;
    const auto player = New<MatchPlayer>();
    player->AccountId = account;
    player->SeatId = std::ssize(match->PlayerTeams);
    player->Deck = {creature};
    match->PlayerTeams.push_back(New<MatchTeam>());
    match->PlayerTeams.back()->Players = {player};
  }
  EventDelegate::OnSyncMatchState(match);
  const auto detailOf = [&](size_t team) {
    auto& card = Engine::Instantiate(Engine::Template<FaceOffPlayerCard>());
    card.SetData(*match->PlayerTeams[team]->Players.front());
    return Orvex::FindObject(card.Owner(), "_detail")->Get<Engine::Text>()->GetText();
  };
  EXPECT_EQ(detailOf(0), "");
  EXPECT_EQ(detailOf(1), "Level 11");
}

// Nobody is told to pick one while another player does.
TEST_F(BattleUiTest, OnlyWhoHasNoCreatureOnTheFieldIsAskedToPickOne) {
  const auto isAsked = [this] {
    EventDelegate::FireShowPickYourDino();
    return Orvex::FindObject(_ui->Owner().GetBelow<ChooseADino>()->Owner(), "_plate")->IsActive();
  };
  EventDelegate::FireRemoveUnitFromBoardEvent(1, true, true);
  EventDelegate::OnAddUnitToBoard(0, 0, 3, true, true);
  EnterPhase(MatchPhase::ReplacementChoice);
  _world.Step(2);
  EXPECT_FALSE(isAsked());
  UnitOf(3).State = UnitState::DEAD;
  EventDelegate::FireRemoveUnitFromBoardEvent(3, false, true);
  _world.Step(2);
  EXPECT_TRUE(isAsked());
}

TEST_F(BattleUiTest, WhatExplainsAnAbilityGoesWithTheTimeForTheChoice) {
  for (const bool isHeld : {true, false}) {
    EnterPhase(MatchPhase::ActionChoice);
    _world.Step(2);
    const auto slot = _ui->Owner().GetBelow<AbilitySlotController>();
    if (isHeld) {
      slot->Owner().Get<HoldEventTrigger>()->Held.Raise();
    } else {
      const auto rest = New<AbilityCooldownKeyValue>();
      rest->AbilityId = 0;
      rest->Cooldown = 2;
      UnitOf(1).AbilityCooldowns = {rest};
      Engine::Tap(*slot);
      EXPECT_EQ(_sent, "") << "it rests";
    }
    _world.Step();
    EXPECT_TRUE(_world.Find<Tooltip>()) << isHeld;
    EnterPhase(MatchPhase::ActionResolution);  // he still holds it
    _world.Step(2);
    EXPECT_FALSE(_world.Find<Tooltip>()) << isHeld;
  }
}

class TourBossUiTest : public BattleUiTest {
 protected:
  TourBossUiTest() : BattleUiTest(GameMode::TourRaid) {}
};

TEST_F(TourBossUiTest, ThePlayerConfirmsTheTurnOfHisLastCreature) {
  EnterPhase(MatchPhase::ActionChoice);
  _world.Step(2);
  const auto& confirm = Part<Engine::Button>("_confirmButton");
  EXPECT_FALSE(confirm.Owner().IsActive());
  Engine::Tap(*_ui->Owner().GetBelow<AbilitySlotController>());
  EventDelegate::FireActionChoose(ME);
  _world.Step();
  EXPECT_EQ(Engine::WhatBlocksTap(confirm), "");
  Engine::Tap(confirm);
  EXPECT_EQ(_sent, CommandIds::END_ACTION_CHOICE);
}

TEST_F(BattleUiTest, HealthFallsWhenTheHitIsSeen) {
  HealthBar& bar = *_ui->HealthBars().Bars().at(1);
  ASSERT_EQ(bar.Unit()->Id, 2);
  UnitOf(2).CurrentHp = 180;  // the server's answer, which is still to be played
  const auto hit = New<Parameters>();
  hit->addParam(ResultParameters::VFX_KEY, 5);
  hit->addParam(ResultParameters::RESULT_TYPE, "dr");
  hit->addParam(ResultParameters::TARGETED_UNIT_ID, 2);
  hit->addParam(ResultParameters::AMOUNT, -120);
  EXPECT_TRUE(bar.PushVfx(hit));
  EXPECT_EQ(bar.ShownHp(), 300);
  EXPECT_TRUE(bar.ExecuteVfx(5));
  EXPECT_EQ(bar.ShownHp(), 180);
  EXPECT_FALSE(bar.ExecuteVfx(5));
  bar.Owner().SetActive(false);
  UnitOf(2).CurrentHp = 90;
  bar.Owner().SetActive(true);
  EXPECT_EQ(bar.ShownHp(), 90) << "what was missed isn't played any more";
}

TEST_F(BattleUiTest, AHitSaysWhatItDidOrWhyItDidNothing) {
  auto& texts = Engine::Instantiate(Engine::Template<DamageTextController>());
  texts.SetUnit(_match.GetUnit(2));
  const auto shown = [&](int32_t healthBefore, std::vector<std::string> special) {
    const auto before = Descriptor(2, OPPONENT);
    before->Hp = healthBefore;
    before->HpRoundLowerLimit = 100;
    const auto hit = New<Parameters>();
    hit->addParam(ResultParameters::VFX_KEY, 5);
    hit->addParam(ResultParameters::RESULT_TYPE, "dr");
    hit->addParam(ResultParameters::TARGETED_UNIT_ID, 2);
    hit->addParam(ResultParameters::AMOUNT, -120);
    hit->addParam(ResultParameters::UNIT_DESCRIPTION, before);
    hit->addParam(ResultParameters::SPECIAL_EFFECTS, std::move(special));
    texts.PushVfx(hit);
    texts.ExecuteVfx(5);
    const auto all = texts.Owner().GetAllBelow<DamageTextComponent>();
    return all.back()->Owner().Get<Engine::Text>()->GetText();
  };
  EXPECT_EQ(shown(250, {}), "-120");
  EXPECT_EQ(shown(100, {}), "0") << "the boss's round is over";
  EXPECT_EQ(shown(250, {"bl", "ar", "dd", "sh"}), Localize("IDS_EFFECT_SHIELD"));
  EXPECT_EQ(shown(250, {"bl", "ar", "dd"}), Localize("IDS_EFFECT_DODGE"));
  EXPECT_EQ(shown(250, {"bl", "ar"}), Localize("IDS_EFFECT_ARMOR"));
}

TEST_F(BattleUiTest, WhoeverWaitsForTheServerForTwoSecondsReadsIt) {
  const auto isTold = [this] { return _popups.IsPopupOpen(BannerReconnect::POPUP_ID); };
  EventDelegate::FireGameServerMessageSent();
  _world.Step(19, 0.1f);
  EXPECT_FALSE(isTold());
  EventDelegate::FireGameServerMessageSent();
  _world.Step(3, 0.1f);
  EXPECT_TRUE(isTold()) << "since the first message";
  PopupBasic::Open({"Closed", "Back at noon."}, "Reconnect", nullptr);
  _world.Step(30, 0.1f);
  EXPECT_FALSE(isTold()) << "it would cover what he is asked";
  _popups.Close(PopupBasic::POPUP_ID);
  _world.Step(2, 0.1f);
  EXPECT_TRUE(isTold());
  EventDelegate::FireGameServerResponseReceived();
  _world.Step(2, 0.1f);
  EXPECT_FALSE(isTold());
}

TEST_F(BattleUiTest, TheBarOfWhoBleedsShowsWhatItWillLose) {
  HealthBar& bar = *_ui->HealthBars().Bars().at(1);
  Engine::SceneObject& bleeding = *Orvex::FindObject(bar.Owner(), "_bleeding");
  _world.Step();
  EXPECT_FALSE(bleeding.IsActive());
  const auto wound = New<BattleEffectDamageOverTime>(EffectKind::DamageOverTime);
  wound->EffectId = 9;
  wound->TargetId = 2;
  wound->Duration = 2;
  wound->DamagePerTick = 75;
  UnitOf(2).AddEffect(wound);
  EventDelegate::FireShowWoundedVfx(2, true);
  _world.Step();
  EXPECT_TRUE(bleeding.IsActive());
  const float part = Engine::RectOf(bleeding).Width() / Engine::RectOf(*bleeding.Parent()).Width();
  EXPECT_NEAR(part, 75.0f / 300, 0.01f);
  EnglishPictures::Save(_world, "Wounded");
  EventDelegate::FireShowWoundedVfx(2, false);
  _world.Step();
  EXPECT_FALSE(bleeding.IsActive());
}

TEST_F(BattleUiTest, AnEffectIsOnThePlateWhenItIsSeenAndNotBeforeTheBlow) {
  const auto& plate = *Orvex::FindObject(_ui->HealthBars().Bars().at(1)->Owner(), "_effects");
  const auto effect = BattleEffect::Create(EffectKind::Stun).As<BattleEffectDuration>();
  effect->EffectId = 20;
  effect->TargetId = 2;
  effect->Duration = 1;
  const auto announced = New<Parameters>();
  announced->addParam(ResultParameters::TARGETED_UNIT_ID, 2);
  announced->addParam(ResultParameters::BATTLE_EFFECT, Ptr<BattleEffect>(effect));
  EventDelegate::OnPushVfx(announced);
  UnitOf(2).AddEffect(effect);
  _world.Step();
  EXPECT_EQ(plate.Get<Engine::Text>()->GetText(), "");
  EventDelegate::FireStatusEffectAddedEvent(effect);
  _world.Step();
  EXPECT_NE(plate.Get<Engine::Text>()->GetText(), "");

  // While the battle catches up, the bars are away.
  effect->EffectId = 21;
  EventDelegate::OnPushVfx(announced);
  _ui->HealthBars().Owner().SetActive(false);
  _world.Step();
  _ui->HealthBars().Owner().SetActive(true);
  _world.Step();
  EXPECT_NE(plate.Get<Engine::Text>()->GetText(), "");
}

TEST_F(BattleUiTest, EffectsStayOnThePlateHoweverManyThereAre) {
  HealthBar& bar = *_ui->HealthBars().Bars().at(1);
  const Engine::Text& effects = *Orvex::FindObject(bar.Owner(), "_effects")->Get<Engine::Text>();
  int32_t id = 20;
  for (const EffectKind kind :
       {EffectKind::Stun, EffectKind::Daze, EffectKind::DamageOverTime, EffectKind::Lockdown}) {
    const auto effect = BattleEffect::Create(kind).As<BattleEffectDuration>();
    effect->EffectId = id++;
    effect->TargetId = 2;
    effect->Duration = 2;
    UnitOf(2).AddEffect(effect);
    _world.Step();
    EXPECT_GT(effects.CharacterCount(), 0);
    EXPECT_LE(effects.PreferredSize().X, HealthBar::WIDTH);
  }
  EnglishPictures::Save(_world, "Effects");
}

TEST_F(BattleUiTest, WhatFollowsAHighTextIsReadable) {
  EventDelegate::FireGenerateDamageText(120, 2, true, true);
  _world.Step(18, 0.05f);
  for (const EffectKind kind : {EffectKind::DebuffArmor, EffectKind::DebuffSpeed})
    EventDelegate::FireGenerateEffectText(BattleEffect::Create(kind), 2);
  _world.Step(14, 0.05f);
  const auto lines = RisingLines();
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_GE(lines[1].first, lines[0].second);
}

TEST_F(BattleUiTest, TextsOverACreatureCoverNeitherOneAnotherNorItsLife) {
  const HealthBar& bar = *_ui->HealthBars().Bars().at(1);
  for (const EffectKind kind : {EffectKind::DebuffArmor, EffectKind::DebuffSpeed, EffectKind::Stun})
    EventDelegate::FireGenerateEffectText(BattleEffect::Create(kind), 2);
  size_t mostShown = 0;
  for (int frame = 0; frame < 40; ++frame) {
    const auto lines = RisingLines();
    if (!lines.empty()) EXPECT_LE(lines.back().second, Engine::RectOf(bar).WorldRectangle().Y);
    for (size_t line = 1; line < lines.size(); ++line) EXPECT_GE(lines[line].first, lines[line - 1].second);
    mostShown = std::max(mostShown, lines.size());
    if (frame == 20) EventDelegate::FireGenerateDamageText(120, 2, false, false);
    _world.Step(1, 0.05f);
    if (frame != 20) continue;
    const auto isSeen = [](const auto& text) {
      const auto words = text->Owner().template Get<Engine::Text>();
      return words->GetText() == "-120" && words->Colour.A > 0;
    };
    EXPECT_TRUE(std::ranges::any_of(_world.FindAll<DamageTextComponent>(), isSeen)) << "with its blow";
  }
  EXPECT_EQ(mostShown, 4u);
}

}  // namespace
}  // namespace Zal
