// The player puts an emblem together, of a shape, a pattern and a sign with a colour each.
#pragma once
#include "core/params/callback.h"
#include "engine/interface/image.h"
#include "social/alliance/guild_icon.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

// One piece in one colour.
class GuildIconCell : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void Show(const IconElement& element, int32_t colour, bool isChosen);
  Engine::Event<> Chosen;

 private:
  void OnEnabled() override;

  Ref<Button> _pieceButton;
  Ref<PreviewImageLoader> _piece;
};

class PopupGuildIcon : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCreateGuildIcon";
  using Taker = Callback<int64_t>;  // the icon's id
  // Calls back when he has decided.
  static void Open(int64_t iconId, Taker whenChosen);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void Refresh();
  void ShowStrip(GuildIconLayer layer, Rows<GuildIconCell>& cells);

  GuildIconInfo _info;
  Ref<Text> _title;
  Ref<GuildIcon> _icon;
  Ref<Engine::SceneObject> _shapes, _patterns, _signs;
  Rows<GuildIconCell> _shapeCells{_shapes}, _patternCells{_patterns}, _signCells{_signs};
  Ref<Button> _shuffleButton, _saveButton, _closeButton;
};

}  // namespace Zal
