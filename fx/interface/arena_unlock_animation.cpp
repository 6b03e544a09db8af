#include "fx/interface/arena_unlock_animation.h"

#include <algorithm>

#include "commands/framework/ask.h"
#include "commands/rewards/arena_reward.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "engine/interface/label.h"
#include "events/shell_events.h"
#include "ui/popups/announcements/arena_info_popup.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float WIDTH = 1080, ARENA = WIDTH, CREATURE = 320, OTHER_CREATURE = 250, GAP = 40, BOOKMARK = 64;
constexpr size_t MOST_OTHERS = 4;

}  // namespace

// --- Its parts

void ArenaUnlockAnimation::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_anim", _anim, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_title", _title);
  fields("_arenaIcon", _arenaIcon);
  fields("_arenaName", _arenaName);
  fields("_incubatorsTitle", _incubatorsTitle);
  fields("_otherCreatures", _otherCreatures, Engine::Count{MOST_OTHERS});
  fields("_dinoImage", _dinoImage);
  fields("_dinoBookmark", _dinoBookmark);
  fields("_dinoName", _dinoName);
  fields("_dinoRarity", _dinoRarity);
  fields("_continueButton", _continueButton);
}

void ArenaUnlockAnimation::ArrangeTemplate() {
  _canvas->SetSortingLayer("MenuOverlay");
  PlaceFromTop(*_title, 0, 150, {WIDTH, 90});
  PlaceFromTop(*_arenaIcon, (WIDTH - ARENA) / 2, 260, {ARENA, ARENA});
  PlaceFromTop(*_arenaName, 0, 1370, {WIDTH, 90});
  PlaceFromTop(*_incubatorsTitle, 0, 1490, {WIDTH, 60});
  PlaceFromTop(*_dinoImage, (WIDTH - CREATURE) / 2, 1550, {CREATURE, CREATURE});
  _dinoBookmark->Owner().SetParent(&_dinoImage->Owner(), Engine::KeepPlace::Local);
  PlaceFromTop(*_dinoBookmark, 0, 0, {BOOKMARK, BOOKMARK});
  PlaceFromTop(*_dinoName, 0, 1870, {WIDTH, 70});
  PlaceFromTop(*_dinoRarity, 0, 1935, {WIDTH, 60});
  PlacePart(*_continueButton, {(WIDTH - 560) / 2, 150, 560, 150});
  StyleLabel(*_title, 68, Engine::TextAlignment::Centre);
  StyleLabel(*_arenaName, 76, Engine::TextAlignment::Centre);
  StyleLabel(*_incubatorsTitle, 40, Engine::TextAlignment::Centre);
  StyleLabel(*_dinoName, 48, Engine::TextAlignment::Centre);
  StyleLabel(*_dinoRarity, 40, Engine::TextAlignment::Centre);
  const auto controller = New<Engine::AnimatorController>();
  controller->State("In", 1.2f)
      .Call(0.6f, &ArenaUnlockAnimation::EnterDinosaurIcon)
      .Call(0.9f, &ArenaUnlockAnimation::ShowDinosaurIcon)
      .Then("Stay");
  controller->State("Stay");
  // It covers the ladder while the reward is asked for: whoever hasn't asked for that list is back on his map by then.
  controller->State("Out", 0.3f)
      .Call(0, &ArenaUnlockAnimation::OnEndArenaUnlock)
      .Call(0.3f, &ArenaUnlockAnimation::Hide)
      .Then("Over");
  controller->State("Over");
  _anim->SetController(controller);
  _continueButton->Clicked.Wire(*this, &ArenaUnlockAnimation::CloseArenaUnlock);
}

// --- What it shows

void ArenaUnlockAnimation::OnFirstFrame() {
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Arena_Unlocked"));
  _bars = InputBlock("New arena", {"TopBar", "BottomBar"});
  _open = OpenPanel(nullptr, [this] { CloseArenaUnlock(); });
  SetLabel(*_continueButton, Localize("IDS_CONTINUE"));
  _dinoImage->Owner().SetActive(false);
  _arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  const bool isFirst = _arena && _arena->TrophiesNeeded == 0;  // he is there whether or not he has won
  _title->SetText(Localize(isFirst ? "IDS_ARENA_FIRST" : "IDS_ARENA_UNLOCKED"));
  if (!_arena) return;
  const std::string name = Localize(_arena->LocalizedKeyName);
  const auto elite = DataManager::Instance().Data.BattleConfiguration->EliteArena.GetNoWarning();
  const bool hasNumber = _arena->TypeId > 0 && _arena != elite;
  _arenaName->SetText(hasNumber ? Orvex::Format("{0}. {1}", _arena->TypeId, name) : name);
  _arenaIcon->LoadImageFromBundle(_arena->GetArenaIcon());
  const bool hasExclusive = !_arena->ExclusiveIncubatorUnlockedCreatureIcons.empty();
  _anim->SetBool("hasExclusive", hasExclusive);
  // The highest ones bring nobody new.
  const bool hasAny = hasExclusive || !_arena->IncubatorUnlockedCreatureIcons.empty();
  _incubatorsTitle->Owner().SetActive(hasAny);
  _incubatorsTitle->SetText(Localize(hasExclusive ? "IDS_ARENA_NEW_CREATURE" : "IDS_ARENA_CREATURES"));
  if (hasExclusive) ShowExclusiveCreature();
  ShowOtherCreatures();
}

void ArenaUnlockAnimation::ShowExclusiveCreature() {
  const Ptr<CreatureStaticData> creature =
      _arena->ExclusiveIncubatorUnlockedCreatureIcons.front().GetOrDefault();
  const Ptr<RarityStaticData> rarity = creature->Rarity();
  _dinoName->SetText(Localize(creature->LocalizedKeyName));
  _dinoRarity->SetText(Localize(rarity->LocalizedName));
  if (rarity->TextColor.A > 0) _dinoRarity->Colour = rarity->TextColor;
  _dinoImage->ShowCreature(*creature);
  _dinoBookmark->Show(*creature);
}

// Nobody else is shown beside an exclusive creature.
void ArenaUnlockAnimation::ShowOtherCreatures() {
  const auto& creatures = _arena->IncubatorUnlockedCreatureIcons;
  const size_t count = HasExclusiveCreature() ? 0 : std::min(creatures.size(), _otherCreatures.size());
  const float width = static_cast<float>(count) * (OTHER_CREATURE + GAP) - GAP;
  for (size_t i = 0; i < _otherCreatures.size(); i++) {
    PreviewImageLoader& picture = *_otherCreatures[i];
    picture.Owner().SetActive(i < count);
    if (i >= count) continue;
    PlaceFromTop(picture, (WIDTH - width) / 2 + static_cast<float>(i) * (OTHER_CREATURE + GAP), 1580,
                 {OTHER_CREATURE, OTHER_CREATURE});
    picture.ShowCreature(*creatures[i].GetOrDefault());
  }
}

// --- The animation

void ArenaUnlockAnimation::EnterDinosaurIcon() {
  if (!HasExclusiveCreature()) return;
  const Ptr<CreatureStaticData> creature =
      _arena->ExclusiveIncubatorUnlockedCreatureIcons.front().GetOrDefault();
  const auto sound = creature->Rarity()->FlipSfx.GetNoWarning();
  if (!sound) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<AudioEvent>(
      this, sound, [](const Engine::Asset& loaded, const std::string&) {
        AudioManager::Instance().PlayAudioEventOneOff(loaded.As<AudioEvent>());
      });
}

void ArenaUnlockAnimation::OnEndArenaUnlock() {
  if (const auto arena = std::exchange(_arena, nullptr)) {  // once, also for who taps twice
    GetArenaUnlockedReward_Request request;
    request.UnlockedRewardArena = arena->TypeId;
    Ask(std::move(request)).Forget();
  }
  _bars = {};
  EventDelegate::OnShowBottomHud();
  EventDelegate::OnShowTopHud();
  ArenaInfoPopUpTrigger::OpenEliteArenaPanelFirstTime();
}

void ArenaUnlockAnimation::Hide() {
  _open = {};
  Owner().SetActive(false);
}

}  // namespace Zal
