#include "engine/interface/text_layout.h"

#include <algorithm>
#include <array>
#include <charconv>

#include "base/values/utf8.h"
#include "engine/core/contains.h"
#include "engine/fonts/fonts.h"
#include "engine/fonts/writing_direction.h"

namespace Engine {

namespace {

constexpr float ASCENT = 0.93f, LINE_HEIGHT = 1.17f;

// Named colours and #RGB, #RGBA, #RRGGBB, #RRGGBBAA.
bool ReadColour(std::string_view text, Colour& colour) {
  static constexpr std::pair<std::string_view, Colour> NAMED[] = {{"black", {0, 0, 0, 1}},
                                                                  {"blue", {0, 0, 1, 1}},
                                                                  {"green", {0, 1, 0, 1}},
                                                                  {"orange", {1, 0.5f, 0, 1}},
                                                                  {"red", {1, 0, 0, 1}},
                                                                  {"white", {1, 1, 1, 1}},
                                                                  {"purple", {0.63f, 0.13f, 0.94f, 1}},
                                                                  {"yellow", {1, 0.92f, 0.02f, 1}}};
  for (const auto& [name, value] : NAMED) {
    if (text == name) return colour = value, true;
  }
  if (!text.starts_with('#')) return false;
  text.remove_prefix(1);
  const size_t digits = text.size() == 3 || text.size() == 4   ? 1
                        : text.size() == 6 || text.size() == 8 ? 2
                                                               : 0;
  if (!digits) return false;
  std::array<float, 4> parts{1, 1, 1, 1};
  for (size_t i = 0; i * digits < text.size(); i++) {
    uint32_t number = 0;
    const char* end = text.data() + (i + 1) * digits;
    const auto read = std::from_chars(end - digits, end, number, 16);
    if (read.ec != std::errc() || read.ptr != end) return false;
    parts[i] = number / (digits == 1 ? 15.0f : 255.0f);
  }
  colour = {parts[0], parts[1], parts[2], parts[3]};
  return true;
}

constexpr std::string_view IGNORED_TAGS[] = {
    "align",       "allcaps",   "cspace", "font",      "font-weight", "gradient",  "indent",  "line-height",
    "line-indent", "lowercase", "margin", "mark",      "material",    "mspace",    "noparse", "nobr",
    "page",        "pos",       "quad",   "rotate",    "s",           "smallcaps", "space",   "strikethrough",
    "style",       "sub",       "sup",    "uppercase", "voffset",     "width"};

// Chinese and Japanese have no blanks: lines end after any character, unless a full stop or so follows.
bool MayBreakBetween(char32_t last, char32_t next) {
  if (last == ' ') return true;
  const bool isWordless = last >= 0x2E80 && last < 0xA000;
  return isWordless && !Contains(std::u32string_view(U"、。，．！？：；）」』】》ー"), next);
}

struct Look {
  Engine::Colour Colour;
  float Size = 0;
};

class Setter {
 public:
  Setter(std::string_view text, const TextStyle& style, Vector2 area)
      : _text(text),
        _style(style),
        _area(area),
        _looks{{Engine::Colour(), style.Size}},
        _bold(style.IsBold) {}

  TextLayout Set() {
    while (!_text.empty()) {
      if (_style.HasTags && _text.front() == '<' && TakeTag()) continue;
      const char32_t character = Orvex::TakeCharacter(_text);
      if (character == '\n') {
        EndLine(_layout.Characters.size());
        _direction.BeginParagraph();
      } else if (character != '\r') {
        Add(character);
      }
    }
    EndLine(_layout.Characters.size());
    Align();
    _layout.Font = _style.Font;
    return std::move(_layout);
  }

 private:
  // Answers false for what is no tag.
  bool TakeTag() {
    const size_t end = _text.find('>');
    if (end == _text.npos) return false;
    std::string_view tag = _text.substr(1, end - 1);
    const bool closes = tag.starts_with('/');
    if (closes) tag.remove_prefix(1);
    const size_t nameEnd = tag.starts_with('#') ? 0 : tag.find_first_of("= ");
    std::string_view name = tag.starts_with('#') ? "color" : tag.substr(0, nameEnd);
    std::string_view value = nameEnd == tag.npos ? "" : tag.substr(tag.starts_with('#') ? 0 : nameEnd + 1);
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
      value = value.substr(1, value.size() - 2);
    if (!(closes ? Close(name) : Open(name, value))) return false;
    _text.remove_prefix(end + 1);
    return true;
  }

  bool Open(std::string_view name, std::string_view value) {
    if (name == "b") return _bold++, true;
    if (name == "i") return _italic++, true;
    if (name == "u") return _underlined++, true;
    if (name == "br") return EndLine(_layout.Characters.size()), true;
    if (name == "sprite") return AddSprite(value), true;
    if (name == "link") return OpenLink(value), true;
    Look look = _looks.back();
    if (name == "color") {
      if (!ReadColour(value, look.Colour)) return false;
    } else if (name == "alpha") {
      Engine::Colour alpha;
      if (!ReadColour(std::string(value) + "0000", alpha)) return false;
      _looks.back().Colour.A = alpha.R;
      return true;
    } else if (name == "size") {
      look.Size = SizeFrom(value, look.Size);
    } else {
      return IsIgnored(name);
    }
    _looks.push_back(look);
    return true;
  }

  bool Close(std::string_view name) {
    const auto lower = [](int& count) { return count = std::max(count - 1, 0), true; };
    if (name == "b") return lower(_bold);
    if (name == "i") return lower(_italic);
    if (name == "u") return lower(_underlined);
    if (name == "link") return _link = -1, true;
    if (name == "color" || name == "size") {
      if (_looks.size() > 1) _looks.pop_back();
      return true;
    }
    return IsIgnored(name);
  }

  static bool IsIgnored(std::string_view name) { return Contains(IGNORED_TAGS, name); }

  void OpenLink(std::string_view id) {
    _link = static_cast<int32_t>(_layout.Links.size());
    _layout.Links.push_back({std::string(id), static_cast<int32_t>(_layout.Characters.size()), 0});
  }

  float SizeFrom(std::string_view value, float present) const {
    const bool isRelative = value.starts_with('+') || value.starts_with('-');
    if (value.starts_with('+')) value.remove_prefix(1);
    float number = 0;
    if (std::from_chars(value.data(), value.data() + value.size(), number).ec != std::errc()) return present;
    const float size = value.ends_with('%') ? _style.Size * number / 100
                       : isRelative         ? present + number
                                            : number;
    return Clamp(size, 1, 1000);
  }

  void Add(char32_t code) {
    const Look& look = _looks.back();
    const float width = CharacterWidth(code, _bold > 0, _style.Font) * look.Size;
    _isMixed |= IsWrittenLeftwards(code);
    if (_style.Wraps && _x + width > _area.X + 0.01f && code != ' ') Wrap(code);
    PlacedCharacter& added = _layout.Characters.emplace_back();
    added.Code = code;
    added.X = _x;
    added.Width = width;
    added.Size = look.Size;
    added.Colour = look.Colour;
    added.IsBold = _bold > 0;
    added.IsItalic = _italic > 0;
    added.IsUnderlined = _underlined > 0;
    added.Link = _link;
    if (_link >= 0) _layout.Links[_link].CharacterCount++;
    _x += width;
  }

  void AddSprite(std::string_view value) {
    constexpr std::string_view NAME = "name=";
    if (value.starts_with(NAME)) value.remove_prefix(NAME.size());
    // Whatever follows the name in its quotes, such as a colour, is no part of it.
    if (value.starts_with('"')) value.remove_prefix(1);
    value = value.substr(0, value.find('"'));
    Add(0x25A0);
    _layout.Characters.back().Sprite = static_cast<int32_t>(_layout.Sprites.size());
    _layout.Sprites.emplace_back(value);
  }

  // Breaks the line at its last blank, or where it is when there is none.
  void Wrap(char32_t next) {
    auto& characters = _layout.Characters;
    size_t end = characters.size();
    while (end > _lineStart && !MayBreakBetween(characters[end - 1].Code, next)) {
      next = characters[--end].Code;
    }
    if (end == _lineStart) {
      end = characters.size();
      if (end == _lineStart) return;
      _layout.BreaksWords = true;
    }
    EndLine(end);
    if (_lineStart == characters.size()) return;
    const float shift = characters[_lineStart].X;
    for (size_t i = _lineStart; i < characters.size(); i++) characters[i].X -= shift;
    _x -= shift;
  }

  // Puts the characters of a line where they are seen. Blanks at its end stay there.
  void ArrangeLine(size_t end) {
    auto& characters = _layout.Characters;
    std::u32string line;
    for (size_t i = _lineStart; i < end; i++) line += characters[i].Code;
    line.erase(line.find_last_not_of(U' ') + 1);
    float x = 0;
    for (const SeenCharacter& seen : _direction.Arrange(line)) {
      PlacedCharacter& character = characters[_lineStart + seen.Place];
      character.Code = seen.Code;
      character.X = x;
      character.Width = CharacterWidth(seen.Code, character.IsBold, _style.Font) * character.Size;
      x += character.Width;
    }
  }

  void EndLine(size_t end) {
    if (_isMixed) ArrangeLine(end);
    auto& characters = _layout.Characters;
    float size = 0;
    for (size_t i = _lineStart; i < end; i++) size = std::max(size, characters[i].Size);
    if (size == 0) size = _looks.back().Size;
    const float top = _layout.Size.Y;
    float width = 0;
    for (size_t i = _lineStart; i < end; i++) {
      characters[i].Baseline = top + size * ASCENT;
      characters[i].Line = _layout.LineCount;
      if (characters[i].Code != ' ') width = std::max(width, characters[i].X + characters[i].Width);
    }
    _lines.push_back({_lineStart, end, width});
    _layout.Size = {std::max(_layout.Size.X, width), top + size * LINE_HEIGHT * _style.LineSpacing};
    _layout.LineCount++;
    _lineStart = end;
    if (end == characters.size()) _x = 0;
  }

  void Align() {
    const int column = static_cast<int>(_style.Alignment) % 3, row = static_cast<int>(_style.Alignment) / 3;
    const float width = _area.X < UNLIMITED ? _area.X : _layout.Size.X;
    const float height = _area.Y < UNLIMITED ? _area.Y : _layout.Size.Y;
    const float down = (height - _layout.Size.Y) * row / 2;
    for (const Line& line : _lines) {
      const float right = (width - line.Width) * column / 2;
      for (size_t i = line.Begin; i < line.End; i++) {
        _layout.Characters[i].X += right;
        _layout.Characters[i].Baseline += down;
      }
    }
  }

  struct Line {
    size_t Begin, End;
    float Width;
  };

  std::string_view _text;
  const TextStyle& _style;
  const Vector2 _area;
  TextLayout _layout;
  std::vector<Look> _looks;
  std::vector<Line> _lines;
  size_t _lineStart = 0;
  float _x = 0;
  int _bold, _italic = 0, _underlined = 0;
  int32_t _link = -1;
  WritingDirection _direction;
  bool _isMixed = false;  // some characters are written from the right to the left
};

bool Fits(const TextLayout& layout, Vector2 area) {
  constexpr float TOLERANCE = 1;
  const bool isTooHigh = layout.LineCount > 1 && layout.Size.Y > area.Y + TOLERANCE;
  return !layout.BreaksWords && !isTooHigh && layout.Size.X <= area.X + TOLERANCE;
}

// As in an area that is as much larger, seen from further away: sizes within the text shrink, too.
TextLayout LayOutScaled(std::string_view text, const TextStyle& style, Vector2 area, float scale) {
  TextLayout layout = LayOutText(text, style, area / scale);
  for (PlacedCharacter& character : layout.Characters) {
    character.X *= scale;
    character.Baseline *= scale;
    character.Size *= scale;
    character.Width *= scale;
  }
  layout.Size = layout.Size * scale;
  return layout;
}

}  // namespace

TextLayout LayOutFittingText(std::string_view text, const TextStyle& style, Vector2 area) {
  TextLayout layout = LayOutText(text, style, area);
  // Who gives a text no room at all wants it to stand out of there.
  if (Fits(layout, area) || area.X < style.Size) return layout;
  constexpr int STEPS = 5;
  float scale = LEAST_SHARE, tooLarge = 1;
  layout = LayOutScaled(text, style, area, scale);
  if (!Fits(layout, area)) return layout;
  for (int i = 0; i < STEPS; i++) {
    const float middle = (scale + tooLarge) / 2;
    TextLayout larger = LayOutScaled(text, style, area, middle);
    if (!Fits(larger, area)) {
      tooLarge = middle;
    } else {
      scale = middle;
      layout = std::move(larger);
    }
  }
  return layout;
}

TextLayout LayOutText(std::string_view text, const TextStyle& style, Vector2 area) {
  return Setter(text, style, area).Set();
}

}  // namespace Engine
