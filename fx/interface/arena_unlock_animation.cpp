#include "fx/interface/arena_unlock_animation.h"

#include "commands/framework/command_ids.h"
#include "content/audio/audio_manager.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/params/parameters.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "events/command_events.h"
#include "events/shell_events.h"
#include "ui/popups/announcements/arena_info_popup.h"
#include "ui/shell/ui_manager.h"

namespace Zal {

// --- Its parts

void ArenaUnlockAnimation::Describe(Engine::Fields& fields) {
  fields("_canvas", _canvas, Engine::OnSameObject{});
  fields("_anim", _anim, Engine::OnSameObject{});
  fields("_background", _background);
  fields("_title", _title);
  fields("_arenaIcon", _arenaIcon);
  fields("_arenaName", _arenaName);
  fields("_dinoImage", _dinoImage);
  fields("_dinoName", _dinoName);
  fields("_dinoRarity", _dinoRarity);
  fields("_continueButton", _continueButton);
}

void ArenaUnlockAnimation::ArrangeTemplate() {
  _canvas->SetSortingLayer("MenuOverlay");
  _arenaName->FontSize = 56, _dinoName->FontSize = 48;
  const auto controller = New<Engine::AnimatorController>();
  controller->State("In", 1.2f)
      .Call(0.6f, &ArenaUnlockAnimation::EnterDinosaurIcon)
      .Call(0.9f, &ArenaUnlockAnimation::ShowDinosaurIcon)
      .Then("Stay");
  controller->State("Stay");
  controller->State("Out", 0.3f).Call(0.3f, &ArenaUnlockAnimation::OnEndArenaUnlock).Then("Over");
  controller->State("Over");
  _anim->SetController(controller);
  _continueButton->Clicked.Wire(*this, &ArenaUnlockAnimation::CloseArenaUnlock);
}

// --- What it shows

void ArenaUnlockAnimation::OnFirstFrame() {
  _title->SetText(Localize("IDS_ARENA_UNLOCKED"));
  _continueButton->Owner().GetBelow<Engine::Text>()->SetText(Localize("IDS_CONTINUE"));
  for (const Engine::Ref<Engine::Text>& text : {_dinoName, _dinoRarity}) text->SetText("");
  _dinoImage->Owner().SetActive(false);
  _arena = DataManager::Instance().GetMyAccountCurrentArenaData();
  if (!_arena) return;
  const std::string name = Localize(_arena->LocalizedKeyName);
  _arenaName->SetText(_arena->TypeId > 0 ? Orvex::Format("{0}. {1}", _arena->TypeId, name) : name);
  _arenaIcon->LoadImageFromBundle(_arena->GetArenaIcon());
  const bool hasExclusive = !_arena->ExclusiveIncubatorUnlockedCreatureIcons.empty();
  _anim->SetBool("hasExclusive", hasExclusive);
  if (hasExclusive) ShowExclusiveCreature();
}

void ArenaUnlockAnimation::ShowExclusiveCreature() {
  const Ptr<CreatureStaticData> creature =
      _arena->ExclusiveIncubatorUnlockedCreatureIcons.front().GetOrDefault();
  const Ptr<RarityStaticData> rarity = creature->Rarity();
  _dinoName->SetText(Localize(creature->LocalizedKeyName));
  _dinoRarity->SetText(Localize(rarity->LocalizedName));
  if (rarity->TextColor.A > 0) _dinoRarity->Colour = rarity->TextColor;
  _dinoImage->ShowCreature(*creature);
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

// With a reward, it is the reward that gives the bars back.
void ArenaUnlockAnimation::OnEndArenaUnlock() {
  if (_arena) {
    const auto parameters = New<Parameters>();
    parameters->addParam("urda", int64_t(_arena->TypeId));
    EventDelegate::OnExecuteCommand(CommandIds::GET_ARENA_UNLOCKED_REWARD, parameters);
  }
  if (!_arena || !_arena->RewardArenaUnlocked.GetNoWarning()) {
    for (const char* layer : {"TopBar", "BottomBar"}) UIManager::Instance().SetBlockedInput(layer, false);
  }
  EventDelegate::OnShowBottomHud();
  EventDelegate::OnShowTopHud();
  Owner().SetActive(false);
  ArenaInfoPopUpTrigger::OpenEliteArenaPanelFirstTime();
}

}  // namespace Zal
