// The pieces of the interface and the effects that belong to a game mode, by the keys of BattleGameMode.
//
//   match.GameModeAssetFactory().GetAsset<TopBar>(BattleGameMode::TOP_BAR_ASSET_KEY)
#pragma once
#include "data/records/battles/battle_game_mode.h"
#include "data/records/battles/game_mode.h"

namespace Zal {

class BattleAssetFactory {
 public:
  // A mode without a record is logged.
  void LoadFactory(GameMode mode);
  // None for a mode without a record.
  static Ptr<BattleGameMode> GetBattleGameMode(GameMode mode);

  const Ptr<BattleGameMode>& Pieces() const { return _pieces; }
  // None for what the mode doesn't have.
  template <class T>
  Ptr<T> GetAsset(std::string_view assetKey) const {
    return _pieces ? _pieces->GetPiece(assetKey).As<T>() : nullptr;
  }

 private:
  GameMode _loadedMode = GameMode::Undefined;
  Ptr<BattleGameMode> _pieces;
};

}  // namespace Zal
