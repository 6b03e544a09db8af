// Shows a text, smaller where it is too long for its place. Its rich-text tags are kept as they were set and applied
// when it is shown.
#pragma once
#include "engine/interface/graphic.h"
#include "engine/interface/layout.h"
#include "engine/interface/text_layout.h"

namespace Engine {

class Text : public Graphic, public LayoutSource {
 public:
  Text();
  ~Text() override;
  void Describe(Fields& fields) override;

  // What was set, with its tags.
  const std::string& GetText() const { return _text; }
  void SetText(std::string text);
  // Whether a text was ever set, were it an empty one.
  bool WasSet() const { return _wasSet; }

  Ptr<Engine::Font> Font;  // the usual ones without it
  float FontSize = 36;
  TextAlignment Alignment = TextAlignment::Left;
  bool Wraps = true;
  bool HasTags = true;
  bool IsBold = false;  // all of it
  float LineSpacing = 1;

  // --- What is shown
  const TextLayout& Shown() const;
  // Without tags.
  int32_t CharacterCount() const { return static_cast<int32_t>(Shown().Characters.size()); }
  // How much room the text takes when it may be this wide.
  Vector2 PreferredSize(float width = UNLIMITED) const;
  LayoutSizes SizesAlong(Axis axis) const override;

  // --- Links
  // The index of the link at a point of the screen, or -1.
  int32_t LinkAt(Vector2 point) const;
  const TextLink& Link(int32_t index) const { return Shown().Links.at(index); }

  // --- Colours of single characters, until the text changes
  Engine::Colour CharacterColour(int32_t index) const;
  void SetCharacterColour(int32_t index, Engine::Colour colour);

 private:
  TextStyle Style() const;

  std::string _text;
  bool _wasSet = false;
  std::vector<Engine::Colour> _characterColours;
  struct Cache;
  Cache& FreshCache() const;
  mutable std::unique_ptr<Cache> _cache;
};

}  // namespace Engine
