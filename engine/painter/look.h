// How the parts of the interface look where no authored art says it: raised buttons, panels, tracks, symbols.
#pragma once
#include "engine/interface/graphic.h"
#include "engine/painter/glyphs.h"
#include "engine/painter/named_pictures.h"
#include "engine/painter/theme.h"

namespace Engine {

// What a button, a lit tab or a bar gives to the texts and symbols on it.
inline constexpr Colour NO_EDGE{0, 0, 0, 0};
struct Lettering {
  Colour Edge = NO_EDGE;  // makes them readable on bright surfaces
  float Alpha = 1;        // faint on what can't be used
  float Sunk = 0;         // with the button that is pressed
};
Lettering LetteringOn(const SceneObject& part);

class Look {
 public:
  Look(Drawing& drawing, Glyphs& glyphs, const NamedPictures& pictures)
      : _drawing(drawing), _glyphs(glyphs), _pictures(pictures) {}

  bool HasPictureOf(const std::string& name) const { return bool(_pictures.Find(name)); }
  // What the game has a picture of. Answers false when it has none by this name.
  bool PaintNamed(const std::string& name, const Frame& frame, float alpha);
  // Everything but texts and meshes.
  void PaintImage(const Graphic& graphic, const Frame& frame, float alpha);
  // Behind parts that belong together.
  void PaintPlate(const Frame& frame, float alpha);
  // Behind a number that marks something.
  void PaintNumberBadge(const Frame& frame, float alpha);
  // Behind a short text that counts something. Answers how far that moves to the right.
  float PaintCounter(const std::string& name, const Frame& frame, float alpha);

 private:
  void PaintRaised(const Theme::Surface& surface, const Frame& raised, float radius, float depth = 9);
  void PaintPanel(const SceneObject& panel, const Frame& frame);
  void PaintButton(const std::string& name, PartRole role, bool canBeUsed, const Frame& frame);
  void PaintTab(bool isOn, const Frame& frame);
  void PaintSwitch(bool isOn, const Frame& frame);
  void PaintTrack(float amount, const Fade& filling, const Frame& frame);
  void PaintSlider(float amount, const Frame& frame);
  // One that stands upright, with its lower end at the top.
  void PaintUprightSlider(float amount, const Frame& frame);
  void PaintBadge(bool isPlain, const Frame& frame);
  void PaintHollow(const Frame& frame, float radius);
  void PaintWidget(const SceneObject& widget, PartRole role, const Frame& frame);
  bool PaintTexture(const Graphic& graphic, const Frame& frame);
  void PaintPicture(const std::string& name, bool isPlain, const Frame& frame);
  // Answers false when the game has no picture by this name.
  bool PaintNamed(const std::string& name, const Frame& frame);
  void PaintGround(const Frame& frame);
  void PaintBackdrop(const SceneObject& backdrop, bool isPlain, const Frame& frame);
  void PaintScrolled(const ScrollView& view, const Frame& frame, float alpha);
  void PaintSymbol(const std::string& name, const Frame& frame, float size, const Colour& colour);
  Colour Mix(const Colour& colour) const;

  Drawing& _drawing;
  Glyphs& _glyphs;
  const NamedPictures& _pictures;
  Colour _tint;  // of what is being painted
  Colour _edge;  // of its symbols
  bool _isPressed = false;
};

}  // namespace Engine
