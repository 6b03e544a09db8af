#include "battle/match/battle_asset_factory.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

namespace {

const char* GuidOf(GameMode mode) {
  switch (mode) {
    case GameMode::Undefined:
      return "";
    case GameMode::Battle_Tuto:
      return "d22b930f7c7482e4e8aa1a8268f177e1";
    case GameMode::PvEChallenge:
    case GameMode::Tour:
      return "05763e5cea987464ca970cb1135c0894";
    case GameMode::Raid:
      return "c1e70bee3a8695c42a9a02ce1beaefb9";
    case GameMode::Campaign:
      return "d66370b342d888e448eee25cb0335a41";
    case GameMode::TourRaid:
      return "e250eed7ba6d3ce4c9e2af0e05d0eab1";
    case GameMode::Brawl:
      return "da76366c7e09aa94e895ea1249de0b5a";
    case GameMode::IOT_BOSS_BATTLE:
      return "73e1720876dec77419c7585cb3741593";
    default:
      return "3fbda0019bdf31a478aaed7d612fd62f";
  }
}

}  // namespace

void BattleAssetFactory::LoadFactory(GameMode mode) {
  if (mode == _loadedMode) return;
  _pieces = GetBattleGameMode(mode);
  _loadedMode = _pieces ? mode : GameMode::Undefined;
  if (!_pieces) LogWrapper::LogAssertion("Cannot load the desired GameMode Data Base.");
}

Ptr<BattleGameMode> BattleAssetFactory::GetBattleGameMode(GameMode mode) {
  return DataLink<BattleGameMode>(GuidOf(mode)).GetNoWarning();
}

}  // namespace Zal
