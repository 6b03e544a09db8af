#include "creatures/sheet/lab/lab_sound_controller.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/params/parameters.h"
#include "creatures/sheet/model/character_sheet_model.h"
#include "data/records/creatures/win_tier_table.h"
#include "events/creature_sheet_events.h"
#include "events/creature_upgrade_events.h"
#include "events/creature_upgrade_parameters.h"
#include "events/game_state_events.h"
#include "events/player_events.h"
#include "session/states/state_parameters.h"

namespace Zal {

namespace {

void Play(const char* clip) { AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(clip)); }

const char* SoundOf(BigWinVfxTier tier) {
  switch (tier) {
    case BigWinVfxTier::Tier_01:
      return "Sfx_Fusion_Small";
    case BigWinVfxTier::Tier_02:
      return "Sfx_Fusion_Medium";
    case BigWinVfxTier::Tier_03:
      return "Sfx_Fusion_Large";
    default:
      return nullptr;
  }
}

}  // namespace

void LabSoundController::OnEnabled() {
  ListenToCreature();
  ListenToUpgrades();
  ListenToFusion();
}

void LabSoundController::OnDisabled() { StopCurrentSfx(); }

void LabSoundController::ListenToCreature() {
  _listeners.Add(EventDelegate::SetAudioEvents, [this](const Ptr<Parameters>& sounds) {
    _idle = sounds->getParam(CreatureSoundParameters::IDLE);
    _interact = sounds->getParam(CreatureSoundParameters::INTERACT);
    _levelUp = sounds->getParam(CreatureSoundParameters::LEVEL_UP);
  });
  _listeners.Add(EventDelegate::CharacterSheetLoadingEndedEvent, this, &LabSoundController::LoadUnlockSound);
  _listeners.Add(EventDelegate::StopCurrentSfxEvent, this, &LabSoundController::StopCurrentSfx);
  _listeners.Add(EventDelegate::PlayCreatureIdleSound, [this] { PlayOwn(_idle); });
  _listeners.Add(EventDelegate::PlayCreatureInteractSound, [this] { PlayOwn(_interact); });
  _listeners.Add(EventDelegate::PlayCreatureEvolveSound, [this] { PlayOwn(_levelUp); });
  _listeners.Add(EventDelegate::PlayHologramSound, [this] { PlayTracked(MakeScreenSound("Sfx_Hologram")); });
}

void LabSoundController::ListenToUpgrades() {
  _listeners.Add(EventDelegate::CreatureEvolveVfxEvent, [] { Play("Sfx_Evolve"); });
  _listeners.Add(EventDelegate::StartCollectExp, [](const auto&) { Play("Sfx_Experience"); });
  _listeners.Add(EventDelegate::PlayUnlockSfx, [this] {
    if (_unlock) {
      AudioManager::Instance().PlayAudioEventOneOff(_unlock);
    } else {
      Play("Sfx_Unlock");
    }
  });
  const auto add = [this](auto& event, const char* usual, const char* last) {
    _listeners.Add(event, [=](bool isMaxTier) { Play(isMaxTier ? last : usual); });
  };
  add(EventDelegate::PlayAepAttackSoundEvent, "Sfx_Boost_Attack", "Sfx_Boost_Attack_Max");
  add(EventDelegate::PlayAepHealthSoundEvent, "Sfx_Boost_Health", "Sfx_Boost_Health_Max");
  add(EventDelegate::PlayAepSpeedSoundEvent, "Sfx_Boost_Speed", "Sfx_Boost_Speed_Max");
  _listeners.Add(EventDelegate::ChangeSkinInLabEvent, [](const std::string&) { Play("Sfx_Skin_Off"); });
  _listeners.Add(EventDelegate::SkinDissolveInDoneEvent, [] { Play("Sfx_Skin_On"); });
}

void LabSoundController::ListenToFusion() {
  _listeners.Add(EventDelegate::StartIconDrainEvent, [] { Play("Sfx_Fusion_Suspense"); });
  _listeners.Add(EventDelegate::FusionAmountDisplayed, [] { Play("Sfx_Fusion_Success"); });
  _listeners.Add(EventDelegate::FusionResultComplete, [](const Ptr<Parameters>& result) {
    const auto tier = static_cast<BigWinVfxTier>(result->getParam(FusionParameters::RESULT_TIER));
    if (const char* const sound = SoundOf(tier)) Play(sound);
  });
}

void LabSoundController::LoadUnlockSound() {
  _unlock = nullptr;
  const SoundLink& link = CharacterSheetModel::Instance().Rarity->UnlockSfx;
  if (link.IsEmpty()) return;
  AssetBundleManager::Instance().LoadAssetAsyncWithCheckingCaller<AudioEvent>(
      *this, *link.Get(),
      [this](const Engine::Asset& sound, const std::string&) { _unlock = sound.As<AudioEvent>(); });
}

void LabSoundController::PlayOwn(const Sound& sound) {
  if (sound && CharacterSheetModel::Instance().IsCreatureOwned) PlayTracked(sound);
}

void LabSoundController::PlayTracked(const Sound& sound) {
  StopCurrentSfx();
  _audioEventId = AudioManager::Instance().PlayAudioEvent(sound);
}

void LabSoundController::StopCurrentSfx() {
  const int32_t playing = std::exchange(_audioEventId, -1);
  if (playing <= 0) return;  // the player may want no sounds
  AudioManager::Stop(playing);
  AudioManager::Release(playing);
}

}  // namespace Zal
