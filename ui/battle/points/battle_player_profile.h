// Who plays on one side: his name, the number that tells equal names apart, and his picture. It follows what the server
// tells of the players.
#pragma once
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class BattlePlayerProfile : public Engine::Component {
 public:
  static constexpr float HEIGHT = 72;
  enum class Side { Player, Opponent };

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetSide(Side side);
  void Refresh();

 private:
  void OnEnabled() override;

  int64_t AccountId() const;

  Engine::Ref<PreviewImageLoader> _playerPicture;
  Engine::Ref<Engine::Text> _playerPseudo, _playerTag;
  Side _side = Side::Player;
};

}  // namespace Zal
