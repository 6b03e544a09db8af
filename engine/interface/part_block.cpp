#include "engine/interface/part_block.h"

#include <cmath>

#include "engine/interface/arrange_part.h"
#include "engine/interface/dialog_body.h"
#include "engine/interface/text.h"

namespace Engine {

namespace {

constexpr float LEAST_BODY_HEIGHT = 240;

}  // namespace

void PartBlock::Add(const std::vector<RectTransform*>& parts) {
  for (RectTransform* part : parts) {
    const Ref<Text> text = part->Owner().Get<Text>();
    const bool isEmpty = text && text->WasSet() && text->GetText().empty();
    if (!part->Owner().IsActiveSelf() || part->IsDestroyed() || isEmpty) continue;
    if (MayPlace(*part)) {
      _parts.push_back(part);
    } else if (part->Automatic.ArrangesChildren) {
      ArrangeInside(*part, part->Width());
    }
  }
  std::stable_sort(_parts.begin(), _parts.end(), [](const RectTransform* one, const RectTransform* other) {
    return one->Automatic.Role < other->Automatic.Role;
  });
}

bool PartBlock::Has(PartRole role) const {
  return std::any_of(_parts.begin(), _parts.end(),
                     [role](const RectTransform* part) { return part->Automatic.Role == role; });
}

bool PartBlock::LetDialogsScroll(float height) {
  bool hasChanged = false;
  for (const RectTransform* part : _parts) {
    const Ref<DialogBody> body = DialogBody::Of(part->Owner());
    if (!body) continue;
    const float others = part->Height() - body->Rect().Height();
    const float most = std::max(std::floor(height - others), LEAST_BODY_HEIGHT);
    hasChanged |= std::exchange(body->MostHeight, most) != most;
  }
  return hasChanged;
}

Vector2 PartBlock::Measure(float width, float gap, float besideTitle) {
  _lines.clear();
  _size = {};
  for (auto part = _parts.begin(); part != _parts.end();) {
    const PartRole role = (*part)->Automatic.Role;
    auto end = std::find_if(part, _parts.end(),
                            [role](const RectTransform* other) { return other->Automatic.Role != role; });
    // A level stands beside the bar that it belongs to.
    const bool isOneThing = role == PartRole::Counter && end - part == 1 && end != _parts.end();
    if (isOneThing && (*end)->Automatic.Role == PartRole::Gauge) end++;
    const bool isTitle = role == PartRole::Title;
    AddLines({part, end}, width - (isTitle ? 2 * besideTitle : 0), gap);
    if (isTitle && end != _parts.end()) _size.Y += gap;
    part = end;
  }
  _size.Y = std::max(_size.Y - gap, 0.0f);
  return _size;
}

// Parts of one kind share as few lines as they need, evenly, and stand in columns there.
void PartBlock::AddLines(const std::vector<RectTransform*>& alike, float width, float gap) {
  std::vector<std::pair<RectTransform*, Vector2>> sized;
  float widest = 1;
  for (RectTransform* part : alike) {
    const Vector2 size = ArrangePart(*part, width);
    // What has nothing to show takes no room, but has a place.
    if (size == Vector2()) PutAutomatically(*part, {0, 0});
    if (size != Vector2()) {
      sized.emplace_back(part, size);
      widest = std::max(widest, size.X);
    }
  }
  const auto most = std::max<size_t>(size_t((width + PART_GAP) / (widest + PART_GAP)), 1);
  const size_t lines = (sized.size() + most - 1) / most;
  const size_t each = most > 1 && lines > 0 ? (sized.size() + lines - 1) / lines : sized.size();
  const PartRole role = alike.front()->Automatic.Role;
  const bool isStack = lines > 1 && (role == PartRole::Action || role == PartRole::Tab);
  if (isStack && most > 1) {
    for (auto& [part, size] : sized) SetAutomaticSize(*part, size = {widest, size.Y});
  }
  const size_t firstLine = _lines.size();
  for (size_t i = 0; i < sized.size(); i++) {
    const auto& [part, size] = sized[i];
    const float column = lines > 1 && most > 1 ? widest : size.X;
    if (i % each == 0 || _lines.back().Width + PART_GAP + column > width) _lines.push_back({.Top = _size.Y});
    Line& line = _lines.back();
    const float left = line.Parts.empty() ? 0 : line.Width + PART_GAP;
    line.Parts.push_back({part, left + (column - size.X) / 2, size.Y});
    line.Width = left + column;
    line.Height = std::max(line.Height, size.Y);
    _size = {std::max(_size.X, line.Width), line.Top + line.Height + gap};
  }
  if (isStack && most == 1) Justify(firstLine);
}

// Buttons of different widths end at the same edges on both sides.
void PartBlock::Justify(size_t firstLine) {
  float widest = 0;
  for (size_t i = firstLine; i < _lines.size(); i++) widest = std::max(widest, _lines[i].Width);
  for (size_t i = firstLine; i < _lines.size(); i++) {
    Line& line = _lines[i];
    const float more = (widest - line.Width) / float(line.Parts.size());
    for (size_t k = 0; k < line.Parts.size(); k++) {
      InLine& one = line.Parts[k];
      SetAutomaticSize(*one.Part, {one.Part->Width() + more, one.Height});
      one.Left += more * float(k);
    }
    line.Width = widest;
  }
}

void PartBlock::Put(Vector2 corner, float side, float scale) const {
  for (const Line& line : _lines) {
    for (const auto& [part, left, height] : line.Parts) {
      const Vector2 within{(_size.X - line.Width) * side + left, line.Top + (line.Height - height) / 2};
      PutAutomatically(*part, corner + within * scale, scale);
    }
  }
}

}  // namespace Engine
