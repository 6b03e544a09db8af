// Closes its popup, and says to which group it belongs. On every popup.
#pragma once
#include <optional>
#include <string_view>

#include "core/params/crc.h"
#include "core/params/parameter_key.h"
#include "engine/fields/fields.h"
#include "engine/scene/component.h"
#include "ui/shell/input_block.h"
#include "ui/shell/open_panel.h"

namespace Zal {

// Popups of a group can be closed together.
enum class PopupTag : int32_t {
  None,
  MapObject,
  MapDino,
  System,
  Lobby,
  NewsCenter,
  BattlePass,
  Tour,
  CommunityEvents,
  IsleOfTrials
};

class PopupExtension final : public Engine::Component {
 public:
  // The parameter by which some popups let their caller choose the tag.
  static constexpr Key<PopupTag> PopupTagId = "PopupTag";

  void Describe(Engine::Fields& fields) override { fields("_tag", Tag); }

  PopupTag Tag = PopupTag::None;
  // It stays when the player goes elsewhere.
  bool Stays = false;
  // While the player must answer it, he can: what blocks his input is set aside.
  std::optional<FreeInput> Question;
  // Until the PopupManager closes it.
  OpenPanel Open;

  void ClosePopup();
};

}  // namespace Zal
