#include "ui/battle/battle_music.h"

#include "battle/match/match_controller.h"

namespace Zal {

namespace {

const char* TrackFor(const GameModeSettings& settings) {
  if (settings.IsBossMode()) return "Music_Boss";
  const bool isArena = settings.GameMode == GameMode::Pvp_Legacy ||
                       settings.GameMode == GameMode::Tournament || settings.GameMode == GameMode::Seasonal;
  return isArena ? "Music_Arena" : "Music_Battle";
}

}  // namespace

void BattleMusic::Play() {
  const char* const track = TrackFor(MatchController::Instance().Settings);
  if (!Music || Music->Clip->Name != track) Music = MakeMusic(track);
  PlayLevelMusic::Play();
}

}  // namespace Zal
