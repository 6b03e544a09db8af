#include "social/alliance/screens/popup_guild_icon.h"

#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "engine/scene/world.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr Key<int64_t> ICON_ID = "IconId";
constexpr Key<PopupGuildIcon::Taker> WHEN_CHOSEN = "WhenChosen";

}  // namespace

// --- One piece

void GuildIconCell::Describe(Fields& fields) {
  fields("_pieceButton", _pieceButton);
  fields("_piece", _piece);
}

void GuildIconCell::ArrangeTemplate() {
  constexpr float EDGE = 14;
  Engine::RectOf(*_pieceButton).Stretch();
  // No piece has a colour like this.
  _pieceButton->Owner().Add<Engine::Image>().Colour = Engine::Hex(0xA89078);
  Engine::RectOf(*_piece).Stretch();
  Engine::RectOf(*_piece).SetOffsetMin({EDGE, EDGE});
  Engine::RectOf(*_piece).SetOffsetMax({-EDGE, -EDGE});
  _piece->Owner().Get<Engine::Image>()->IsRaycastTarget = false;
}

void GuildIconCell::OnEnabled() {
  _listeners.Add(_pieceButton->Clicked, [this] { Chosen.Raise(); });
}

void GuildIconCell::Show(const IconElement& element, int32_t colour, bool isChosen) {
  _pieceButton->SetInteractable(!isChosen);
  const auto picture = element.Image.GetNoWarning();
  SetLabel(*_pieceButton, picture ? "" : "–");
  _piece->Owner().SetActive(picture.has_value());
  if (!picture) return;
  _piece->Owner().Get<Engine::Image>()->Colour = element.Colors.at(size_t(colour));
  _piece->LoadImageFromBundle(*picture);
}

// --- All of them

void PopupGuildIcon::Open(int64_t iconId, Taker whenChosen) {
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(ICON_ID, iconId);
  parameters->addParam(WHEN_CHOSEN, std::move(whenChosen));
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupGuildIcon::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_icon", _icon);
  fields("_shapes", _shapes);
  fields("_patterns", _patterns);
  fields("_signs", _signs);
  fields("_shuffleButton", _shuffleButton);
  fields("_saveButton", _saveButton);
  fields("_closeButton", _closeButton);
}

void PopupGuildIcon::ArrangeTemplate() {
  _icon->Owner().Add<Engine::LayoutElement>().Prefer({240, 240});
  for (const auto& strip : {_shapes, _patterns, _signs}) {
    Engine::GridLayoutGroup::AddTo(*strip, {104, 104}, {8, 8}, 8, Engine::TextAlignment::Centre);
  }
}

void PopupGuildIcon::SetPopupParameters(const Parameters& parameters) {
  _info = GuildIconInfo(parameters.getParam(ICON_ID));
  const auto whenChosen = parameters.getParam(WHEN_CHOSEN);
  _title->SetText(Localize("IDS_ALLIANCE_EMBLEM"));
  SetLabel(*_shuffleButton, Localize("IDS_ALLIANCE_SHUFFLE"));
  SetLabel(*_saveButton, Localize("IDS_SAVE"));
  CloseOnClick(_closeButton);
  CloseOnClick(_saveButton, [this, whenChosen] { whenChosen(_info.ToIconId()); });
  _listeners.Add(_shuffleButton->Clicked, [this] {
    _info = GuildIconInfo::MakeRandom(GetWorld().Random);
    Refresh();
  });
  Refresh();
}

void PopupGuildIcon::Refresh() {
  _icon->Show(_info.ToIconId());
  _saveButton->SetInteractable(_info.IsValid());
  ShowStrip(GuildIconLayer::Background, _shapeCells);
  ShowStrip(GuildIconLayer::Pattern, _patternCells);
  ShowStrip(GuildIconLayer::Emblem, _signCells);
}

// The pieces in the colour that is chosen, then the colours of the chosen piece.
void PopupGuildIcon::ShowStrip(GuildIconLayer layer, Rows<GuildIconCell>& cells) {
  const auto& elements = GuildIconElements(layer)->List;
  GuildIconInfo::Piece& chosen = _info.Pieces[size_t(layer)];
  if (size_t(chosen.Asset) >= elements.size()) chosen = {};
  const auto colourOf = [&](size_t asset) {
    return size_t(chosen.Colour) < elements[asset].Colors.size() ? chosen.Colour : 0;
  };
  std::vector<GuildIconInfo::Piece> choices;
  for (size_t i = 0; i < elements.size(); i++) choices.push_back({static_cast<int32_t>(i), colourOf(i)});
  if (elements[size_t(chosen.Asset)].Image.GetNoWarning())
    for (size_t i = 0; i < elements[size_t(chosen.Asset)].Colors.size(); i++)
      choices.push_back({chosen.Asset, static_cast<int32_t>(i)});
  cells.Show(choices, [&, this](GuildIconCell& cell, const GuildIconInfo::Piece& piece) {
    cell.Show(elements[size_t(piece.Asset)], piece.Colour, piece == _info.Of(layer));
    cell.Chosen.Clear();
    cell.Chosen.Add([this, layer, piece] {
      _info.Pieces[size_t(layer)] = piece;
      Refresh();
    });
  });
}

}  // namespace Zal
