#include "features/raids/lobby/message_feed.h"

#include "engine/scene/world.h"

namespace Zal {

namespace {

constexpr float SECONDS_OF_READING = 10, MARGIN = 24;

}  // namespace

void MessageFeed::Describe(Engine::Fields& fields) {
  fields("_scrollRect", _scrollRect, Engine::OnSameObject{});
  fields("_lines", _lines, Engine::LeftEmpty{});
}

void MessageFeed::ArrangeTemplate() { _scrollRect->ScrollsHorizontally = false; }

void MessageFeed::OnCreated() {
  Engine::RectTransform& content = *_scrollRect->Content;
  content.SetAnchors({0, 1}, {1, 1});
  content.SetPivot({0.5f, 1});
  Engine::Text& lines = content.Owner().AddChild("_lines").Add<Engine::Text>();
  lines.Rect().Stretch();
  lines.Rect().SetOffsetMin({MARGIN, 0});
  lines.Rect().SetOffsetMax({-MARGIN, 0});
  lines.FontSize = 32;
  lines.Alignment = Engine::TextAlignment::TopLeft;
  lines.IsRaycastTarget = false;
  lines.SetText("");
  _lines = lines;
}

void MessageFeed::Add(const std::string& line) {
  if (!_text.empty()) _text += "\n";
  _lines->SetText(_text += line);
}

// What the text needs is known once it has been arranged.
void MessageFeed::OnFrame() {
  const float height = _lines->PreferredSize(_scrollRect->Viewport().Width() - 2 * MARGIN).Y + MARGIN;
  const bool hasGrown = height != _scrollRect->Content->SizeDelta().Y;
  if (hasGrown) _scrollRect->Content->SetSizeDelta({0, height});
  if (_scrollRect->IsDragged()) {
    _untilReturn = SECONDS_OF_READING;
  } else if (_untilReturn > 0) {
    _untilReturn -= GetWorld().Clock.Delta();
    if (_untilReturn <= 0) _scrollRect->SetVerticalPosition(0);
  } else if (hasGrown) {
    _scrollRect->SetVerticalPosition(0);
  }
}

}  // namespace Zal
