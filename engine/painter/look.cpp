#include "engine/painter/look.h"

#include "engine/core/name_words.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/dropdown.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/leads_on.h"
#include "engine/interface/raw_image.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/interface/things.h"
#include "engine/interface/toggle.h"
#include "engine/painter/symbols.h"
#include "engine/rendering/material.h"
#include "engine/rendering/sprite.h"

namespace Engine {

namespace {

constexpr float BUTTON_RADIUS = 30, PANEL_RADIUS = 44, CARD_RADIUS = 24, SCREEN_WIDTH = 1080;
const Fade FILLED(Theme::FILLED_TOP, Theme::FILLED_BOTTOM);
// For what code has coloured: its colour is mixed with this.
const Fade SHADED(Colour(), Hex(0xB8C4D2));
constexpr Theme::Surface COLOURED{Colour(), Hex(0xB8C4D2), Hex(0x6E7A8C)};

const Theme::Surface& SurfaceOfButton(const std::string& name) {
  if (HasWord(name, {"ban", "delete", "disband", "leave", "quit", "remove", "surrender", "wipe"}))
    return Theme::RISKY;
  if (HasWord(name, {"buy", "price", "purchase", "store", "offer", "vip", "premium"})) return Theme::PAY;
  if (HasWord(name, {"back", "cancel", "decline", "deny", "dismiss", "info", "help", "later", "no", "reject",
                     "settings", "skip"})) {
    return Theme::QUIET;
  }
  // The one thing that there is to do is called nothing else.
  if (LabelFor(name) == "Button") return Theme::GO;
  const bool leadsOn =
      HasWord(name, {"accept", "battle",  "claim",  "collect", "complete",  "confirm", "continue", "create",
                     "done",   "enter",   "evolve", "fight",   "go",        "join",    "launch",   "ok",
                     "open",   "package", "play",   "proceed", "reconnect", "restore", "retry",    "save",
                     "send",   "start",   "unlock", "upgrade", "yes"});
  return leadsOn ? Theme::GO : Theme::PLAIN;
}

// The material may shift a graphic's texture.
Rectangle PieceOf(const Graphic& graphic, const Texture& texture, const Rectangle& piece) {
  if (!graphic.Material) return piece;
  const Vector2 offset = graphic.Material->TextureOffset();
  return {piece.X + offset.X * texture.Width, piece.Y + offset.Y * texture.Height, piece.Width, piece.Height};
}

// The largest place in the middle of a frame that has the proportions of a picture.
Frame Fit(const Rectangle& picture, const Frame& frame) {
  const float scale = std::min(frame.Size.X / picture.Width, frame.Size.Y / picture.Height);
  const float width = picture.Width * scale / frame.Size.X, height = picture.Height * scale / frame.Size.Y;
  return frame.Part((1 - width) / 2, (1 - height) / 2, (1 + width) / 2, (1 + height) / 2);
}

float Shorter(const Frame& frame) { return std::min(frame.Size.X, frame.Size.Y); }

// Whatever part of the bar is filled.
const Lettering ON_BAR{Hex(0x12301A)};

PartRole RoleAt(const SceneObject& part) {
  const Ref<RectTransform> place = part.Get<RectTransform>();
  return place ? place->Automatic.Role : PartRole::Group;
}

// A button that waits for something else to close isn't meant.
bool CanBeUsed(const Selectable& widget) { return widget.WasMadeInteractable(); }

}  // namespace

Lettering LetteringOn(const SceneObject& part) {
  if (RoleAt(part) == PartRole::Caption) return ON_BAR;
  const SceneObject* const above = part.Parent();
  if (!above) return {};
  const PartRole role = RoleAt(*above);
  if (role != PartRole::Action && role != PartRole::Corner && role != PartRole::Tab) {
    const Ref<Image> image = above->Get<Image>();
    return image && image->Type == ImageType::Filled ? ON_BAR : Lettering();
  }
  const Ref<Selectable> widget = above->Get<Selectable>();
  if (!widget) return {};
  if (role == PartRole::Tab) {
    const Ref<Toggle> tab = widget.As<Toggle>();
    return tab && tab->IsOn() ? Lettering{Theme::PAY.Ink()} : Lettering();
  }
  if (!CanBeUsed(*widget)) return {.Alpha = 0.5f};
  const bool isPressed = widget->State() == SelectionState::Pressed;
  return {.Edge = SurfaceOfButton(above->Name()).Ink(), .Sunk = isPressed ? 5.0f : 0};
}

Colour Look::Mix(const Colour& colour) const {
  return {colour.R * _tint.R, colour.G * _tint.G, colour.B * _tint.B, colour.A * _tint.A};
}

// --- Surfaces

void Look::PaintRaised(const Theme::Surface& surface, const Frame& raised, float radius, float depth) {
  // What is pressed sinks into the ground.
  const Frame frame = _isPressed ? raised.Part(0, 0, 1, 1 - depth / raised.Size.Y) : raised;
  if (std::exchange(_isPressed, false)) depth = 2;
  _drawing.Blur(frame.Moved(-depth), radius, 12, Mix(Theme::SHADOW));
  _drawing.Fill(frame, radius, Mix(surface.Edge));
  const Frame face = frame.Part(0, depth / frame.Size.Y, 1, 1);
  _drawing.Fill(face, radius, {Mix(surface.Top), Mix(surface.Bottom)});
  _drawing.Outline(face, radius, 2.5f, Mix(Hex(0xFFFFFF, 0.28f)));
}

void Look::PaintHollow(const Frame& frame, float radius) {
  _drawing.Fill(frame, radius, Mix(Theme::HOLLOW));
  _drawing.Outline(frame, radius, 2.5f, Mix(Hex(0xFFFFFF, 0.14f)));
}

// The part with its title is set off.
void Look::PaintPanel(const SceneObject& panel, const Frame& frame) {
  _drawing.Blur(frame.Moved(-16), PANEL_RADIUS, 40, Mix(Theme::SHADOW));
  PaintRaised(Theme::PANEL, frame, PANEL_RADIUS, 12);
  for (const SceneObject* part : panel.Children()) {
    const Ref<RectTransform> title = part->Get<RectTransform>();
    const Ref<Text> text = part->Get<Text>();
    if (!part->IsActive() || !text || text->GetText().empty() || title->Automatic.Role != PartRole::Title)
      continue;
    const float height = (title->Height() * title->Automatic.Scale + 92) / frame.Size.Y;
    const Frame head = frame.Part(0, 1 - std::min(height, 1.0f), 1, 1);
    _drawing.Fill(head, PANEL_RADIUS, {Mix(Theme::CARD.Top), Mix(Theme::CARD.Bottom)});
    _drawing.Fill(head.Part(0, 0, 1, 0.5f), 0,
                  {Mix(Lerp(Theme::CARD.Top, Theme::CARD.Bottom, 0.5f)), Mix(Theme::CARD.Bottom)});
    _drawing.Fill(head.Part(0, -0.03f, 1, 0), 0, Mix(Theme::CARD.Edge));
    break;
  }
  _drawing.Outline(frame, PANEL_RADIUS, 4, Mix(Theme::RIM));
}

void Look::PaintPlate(const Frame& frame, float alpha) {
  constexpr float PAGE = 960;
  if (std::min(frame.Size.X, frame.Size.Y) > PAGE) return;  // it would hide the page's ground
  _tint = Colour().WithAlpha(alpha);
  PaintHollow(frame, CARD_RADIUS);
}

void Look::PaintNumberBadge(const Frame& frame, float alpha) {
  _tint = Colour().WithAlpha(alpha);
  PaintBadge(true, frame);
}

void Look::PaintBadge(bool isPlain, const Frame& frame) {
  const Fade fade = isPlain ? Fade(Theme::RISKY.Top, Theme::RISKY.Bottom) : SHADED;
  const float radius = frame.Size.Y / 2;
  _drawing.Blur(frame.Moved(-3), radius, 6, Mix(Theme::SHADOW));
  _drawing.Fill(frame, radius, Colour().WithAlpha(_tint.A));
  _drawing.Fill(frame.Grown(-4), radius, {Mix(fade.Top), Mix(fade.Bottom)});
}

float Look::PaintCounter(const std::string& name, const Frame& frame, float alpha) {
  _tint = Colour().WithAlpha(alpha);
  _edge = NO_EDGE;
  PaintHollow(frame, frame.Size.Y / 2);
  const float side = frame.Size.Y;
  const Frame place{frame.Corner + frame.Right * 4, frame.Right, frame.Up, {side, side}};
  if (PaintNamed(name, place.Grown(side * -0.04f))) return side * 0.3f;
  const Symbol symbol = SymbolFor(name);
  if (symbol.Name.empty()) return 0;
  PaintSymbol(symbol.Name, place, side * 0.72f, symbol.Colour);
  return side * 0.3f;
}

// --- Symbols and pictures

void Look::PaintSymbol(const std::string& name, const Frame& frame, float size, const Colour& colour) {
  const float pixels = frame.Scale() * _drawing.PixelsPerUnit();
  const Vector2 middle = frame.Corner + frame.Right * (frame.Size.X / 2) + frame.Up * (frame.Size.Y / 2);
  const bool hasEdge = _edge.A > 0;
  const Stencil& stencil = _glyphs.Symbol(name, size * pixels);
  const Stencil& below =
      hasEdge ? _glyphs.Symbol(name, size * pixels, Theme::SYMBOL_EDGE * size * pixels) : stencil;
  _drawing.Stamp(below, middle - frame.Up * 3, Mix(hasEdge ? _edge : Theme::TEXT_SHADOW));
  _drawing.Stamp(stencil, middle, Mix(colour));
}

bool Look::PaintNamed(const std::string& name, const Frame& frame, float alpha) {
  _tint = Colour().WithAlpha(alpha);
  return PaintNamed(name, frame);
}

bool Look::PaintNamed(const std::string& name, const Frame& frame) {
  const Ptr<Sprite> picture = _pictures.Find(name);
  if (picture) _drawing.Paste(Fit(picture->Piece, frame), 0, picture->Texture, picture->Piece, _tint);
  return bool(picture);
}

// Icons stand for themselves; other pictures are framed.
void Look::PaintPicture(const std::string& name, bool isPlain, const Frame& frame) {
  const float side = Shorter(frame);
  // What icons are put on.
  if (HasWord(name, {"disc", "plaque"})) {
    return PaintRaised(Theme::CARD, frame, HasWord(name, {"disc"}) ? side / 2 : CARD_RADIUS, 6);
  }
  if (PaintNamed(name, frame)) return;
  Symbol symbol = AnySymbolFor(name);
  if (!isPlain) symbol.Colour = Colour();
  // Several lie over one another.
  if (HasWord(name, {"emblem"})) return PaintSymbol(symbol.Name, frame, side, symbol.Colour);
  if (side > 100) PaintRaised(Theme::CARD, frame, CARD_RADIUS, 6);
  PaintSymbol(symbol.Name, frame, side * (side > 100 ? 0.6f : 0.9f), symbol.Colour);
}

// --- Widgets

void Look::PaintButton(const std::string& name, PartRole role, bool canBeUsed, const Frame& frame) {
  if (role == PartRole::Group) return PaintRaised(Theme::CARD, frame, CARD_RADIUS);
  if (role == PartRole::Tile) {
    PaintRaised(Theme::CARD, frame, BUTTON_RADIUS);
    const Symbol symbol = AnySymbolFor(name);
    return PaintSymbol(symbol.Name, frame.Part(0, 0.3f, 1, 1), 84, symbol.Colour);
  }
  const bool isRound = role == PartRole::Corner && frame.Size.X < frame.Size.Y * 1.2f;
  const float radius = isRound ? frame.Size.Y / 2 : BUTTON_RADIUS;
  const Theme::Surface& surface =
      isRound && HasWord(name, {"close", "exit"}) ? Theme::RISKY : SurfaceOfButton(name);
  if (canBeUsed) {
    PaintRaised(surface, frame, radius, isRound ? 6 : 9);
  } else {
    _drawing.Fill(frame, radius, Mix(Theme::IDLE));
  }
  if (!isRound) return;
  _edge = canBeUsed ? surface.Ink() : NO_EDGE;
  PaintSymbol(AnySymbolFor(name).Name, frame.Moved(3), frame.Size.Y * 0.56f, Colour());
}

void Look::PaintTab(bool isOn, const Frame& frame) {
  if (isOn) {
    PaintRaised(Theme::PAY, frame, BUTTON_RADIUS, 6);
  } else {
    PaintHollow(frame, BUTTON_RADIUS);
  }
}

void Look::PaintSwitch(bool isOn, const Frame& frame) {
  PaintHollow(frame, CARD_RADIUS);
  const float height = std::min(frame.Size.Y * 0.56f, 56.0f), width = height * 1.8f;
  const Vector2 corner =
      frame.Corner + frame.Right * (frame.Size.X - width - 24) + frame.Up * ((frame.Size.Y - height) / 2);
  const Frame track{corner, frame.Right, frame.Up, {width, height}};
  if (isOn) {
    _drawing.Fill(track, height / 2, {Mix(Theme::FILLED_BOTTOM), Mix(Theme::FILLED_TOP)});
  } else {
    _drawing.Fill(track, height / 2, Mix(Theme::QUIET.Edge));
  }
  const float left = isOn ? 1 - height / width : 0;
  const Frame knob = track.Part(left, 0, left + height / width, 1).Grown(-5);
  _drawing.Blur(knob.Moved(-3), height / 2, 6, Mix(Theme::SHADOW));
  _drawing.Fill(knob, height / 2, {Mix(Colour()), Mix(Hex(0xD5E0EE))});
}

void Look::PaintTrack(float amount, const Fade& filling, const Frame& frame) {
  const float radius = frame.Size.Y / 2;
  PaintHollow(frame, radius);
  if (amount <= 0) return;
  const Frame inside = frame.Grown(-5);
  const float width = std::max(inside.Size.X * amount, inside.Size.Y);
  const Frame filled{inside.Corner, inside.Right, inside.Up, {width, inside.Size.Y}};
  _drawing.Fill(filled, radius, {Mix(filling.Top), Mix(filling.Bottom)});
  _drawing.Fill(filled.Part(0.02f, 0.6f, 0.98f, 0.82f), radius, Mix(Hex(0xFFFFFF, 0.3f)));
}

void Look::PaintSlider(float amount, const Frame& frame) {
  const Frame track = frame.Part(0, 0.1f, 1, 0.4f);
  PaintTrack(amount, FILLED, track);
  const float side = track.Size.Y * 1.3f;
  const Vector2 middle = track.Corner + track.Right * (amount * track.Size.X) + track.Up * (track.Size.Y / 2);
  const Frame handle{middle - (track.Right + track.Up) * (side / 2), track.Right, track.Up, {side, side}};
  PaintRaised({Colour(), Hex(0xD5E0EE), Theme::QUIET.Bottom}, handle, side / 2, 4);
}

// Slim, since it lies over the edge of what it scrolls.
void Look::PaintUprightSlider(float amount, const Frame& frame) {
  constexpr float HANDLE = 0.12f;
  const Frame track = frame.Part(0.6f, 0, 0.95f, 1);
  const float lower = (1 - amount) * (1 - HANDLE), radius = track.Size.X / 2;
  _drawing.Fill(track, radius, Mix(Theme::HOLLOW));
  _drawing.Fill(track.Part(0, lower, 1, lower + HANDLE), radius, Mix(Theme::FAINT));
}

void Look::PaintWidget(const SceneObject& widget, PartRole role, const Frame& frame) {
  _isPressed = widget.Get<Selectable>()->State() == SelectionState::Pressed;
  const Ref<LeadsOn> leadsOn = widget.Get<LeadsOn>();
  if (leadsOn && leadsOn->IsEnabled() && widget.Get<Selectable>()->WasMadeInteractable())
    return PaintRaised(Theme::GO, frame, BUTTON_RADIUS);
  if (const Ref<Toggle> toggle = widget.Get<Toggle>()) {
    if (role == PartRole::Tab) {
      PaintTab(toggle->IsOn(), frame);
    } else {
      PaintSwitch(toggle->IsOn(), frame);
    }
  } else if (const Ref<Slider> slider = widget.Get<Slider>()) {
    const float value = slider->NormalisedValue();
    if (slider->Direction == SliderDirection::TopToBottom) return PaintUprightSlider(value, frame);
    if (role == PartRole::Choice) {
      PaintSlider(value, frame);
    } else {
      PaintTrack(value, FILLED, frame);
    }
  } else if (widget.Get<InputField>() || widget.Get<Dropdown>()) {
    PaintHollow(frame, CARD_RADIUS);
    const Ref<InputField> field = widget.Get<InputField>();
    if (field && field->IsFocused()) _drawing.Outline(frame, CARD_RADIUS, 4, Mix(Theme::ACCENT));
    if (widget.Get<Dropdown>())
      PaintSymbol("chevron-down", frame.Part(1 - 80 / frame.Size.X, 0, 1, 1), 60, Theme::FAINT);
  } else {
    PaintButton(widget.Name(), role, CanBeUsed(*widget.Get<Selectable>()), frame);
  }
}

// --- Images

// A page that is half empty isn't dark and bare: light falls in from above, on tracks in the ground.
void Look::PaintGround(const Frame& frame) {
  constexpr int SIDES = 24;
  constexpr float PI = 3.14159265f, STEP = 330;
  const Vector2 middle = frame.Corner + frame.Right * (frame.Size.X / 2) + frame.Up * (frame.Size.Y * 0.74f);
  const Vector2 across = frame.Right * (frame.Size.X * 0.85f), along = frame.Up * (frame.Size.Y * 0.4f);
  const auto corner = [&](const Vector2& place, float alpha) {
    const float unit = _drawing.PixelsPerUnit();
    return SeenCorner{place.X * unit, _drawing.Size().Y - place.Y * unit, 1,
                      Mix(Theme::SCREEN_GLOW).WithAlpha(alpha * _tint.A)};
  };
  std::vector<SeenCorner> glow;
  for (int i = 0; i < SIDES; i++) {
    const auto at = [&](int side) {
      const float angle = 2 * PI * (float(side % SIDES) + 0.5f) / SIDES;
      return corner(middle + across * std::sin(angle) + along * std::cos(angle), 0);
    };
    glow.insert(glow.end(), {corner(middle, Theme::SCREEN_GLOW.A), at(i), at(i + 1)});
  }
  _drawing.Add(std::move(glow));

  const Stencil& paw = _glyphs.Symbol("paw", 190 * frame.Scale() * _drawing.PixelsPerUnit());
  for (int row = 0; float(row) * STEP < frame.Size.Y + STEP; row++) {
    for (float x = row % 2 ? 0.02f : 0.27f; x < 1.1f; x += 0.5f) {
      const Vector2 place = frame.Right * (x * frame.Size.X) + frame.Up * (frame.Size.Y - float(row) * STEP);
      _drawing.Stamp(paw, frame.Corner + place, Mix(Theme::SCREEN_TRACKS));
    }
  }
}

// Most of what lies behind is there already: the panel, the plate, the button's face.
void Look::PaintBackdrop(const SceneObject& backdrop, bool isPlain, const Frame& frame) {
  const std::string& name = backdrop.Name();
  if (IsBehindScreen(backdrop)) {
    const Fade fade = isPlain ? Fade(Theme::SCREEN_TOP, Theme::SCREEN_BOTTOM) : Fade(Colour(), Hex(0x3C4654));
    _drawing.Fill(frame.Grown(1), 0, {Mix(fade.Top), Mix(fade.Bottom)});
    PaintGround(frame);
  } else if (HasWord(name, {"plate"})) {
    PaintRaised(HasWord(name, {"tab"}) ? Theme::PAY : Theme::PANEL, frame, CARD_RADIUS);
  } else if (HasWord(name, {"border", "frame", "glow", "highlight", "outline", "selected"})) {
    _drawing.Outline(frame, CARD_RADIUS, 5, Mix(Theme::ACCENT));
  } else if (HasWord(name, {"overlay"})) {
    PaintHollow(frame, CARD_RADIUS);
  }
}

// Beside a view: which part of its content can be seen.
void Look::PaintScrolled(const ScrollView& view, const Frame& frame, float alpha) {
  if (!view.Content || !view.ScrollsVertically) return;
  const float height = view.Viewport().Height(), whole = view.Content->Height();
  if (whole < height + 1) return;
  const float shown = height / whole;
  _tint = Colour().WithAlpha(alpha);
  constexpr float WIDTH = 8;
  const Frame track{
      frame.Corner + frame.Right * (frame.Size.X + WIDTH), frame.Right, frame.Up, {WIDTH, frame.Size.Y}};
  _drawing.Fill(track, WIDTH / 2, Mix(Theme::HOLLOW));
  const float low = (1 - shown) * Clamp(view.VerticalPosition(), 0, 1);
  _drawing.Fill(track.Part(0, low, 1, low + shown), WIDTH / 2, Mix(Theme::FAINT));
}

// Answers false when the image has no texture.
bool Look::PaintTexture(const Graphic& graphic, const Frame& frame) {
  if (const auto* const image = dynamic_cast<const Image*>(&graphic)) {
    const Ptr<Sprite> sprite = image->Sprite;
    if (!sprite || !sprite->Texture || sprite->Texture->Pixels.empty()) return false;
    const Rectangle piece = PieceOf(graphic, *sprite->Texture, sprite->Piece);
    const bool fits = image->PreservesAspect && piece.Width > 0 && piece.Height > 0;
    _drawing.Paste(fits ? Fit(piece, frame) : frame, 0, sprite->Texture, piece, _tint);
    return true;
  }
  const auto* const raw = dynamic_cast<const RawImage*>(&graphic);
  if (!raw || !raw->Texture || raw->Texture->Pixels.empty()) return false;
  const float width = raw->Texture->Width, height = raw->Texture->Height;
  const Rectangle piece{raw->Piece.X * width, raw->Piece.Y * height, raw->Piece.Z * width,
                        raw->Piece.W * height};
  _drawing.Paste(frame, 0, raw->Texture, PieceOf(graphic, *raw->Texture, piece), _tint);
  return true;
}

void Look::PaintImage(const Graphic& graphic, const Frame& frame, float alpha) {
  const SceneObject& object = graphic.Owner();
  if (const Ref<ScrollView> view = object.Get<ScrollView>()) PaintScrolled(*view, frame, alpha);
  _tint = {graphic.Colour.R * graphic.Tint.R, graphic.Colour.G * graphic.Tint.G,
           graphic.Colour.B * graphic.Tint.B, graphic.Colour.A * graphic.Tint.A * alpha};
  if (_tint.A <= 0 || frame.Size.X <= 0 || frame.Size.Y <= 0 || PaintTexture(graphic, frame)) return;
  const auto* const image = dynamic_cast<const Image*>(&graphic);
  const AutomaticPlace& place = graphic.Rect().Automatic;
  const bool isPicture = (image && image->Sprite) || place.Role == PartRole::Picture;
  _edge = isPicture ? LetteringOn(object).Edge : NO_EDGE;
  const bool isPlain = graphic.Colour.WithAlpha(1) == Colour();
  if (image && image->Sprite) return PaintPicture(image->Sprite->Name, isPlain, frame);
  if (object.Get<Panel>()) return PaintPanel(object, frame);
  if (isPlain && object.Get<Selectable>()) return PaintWidget(object, place.Role, frame);
  if (image && image->Type == ImageType::Filled) {
    return PaintTrack(image->FillAmount(), isPlain ? FILLED : SHADED, frame);
  }
  if (place.Role == PartRole::Badge) return PaintBadge(isPlain, frame);
  if (place.Role == PartRole::Backdrop) return PaintBackdrop(object, isPlain, frame);
  if (const auto* const gradient = dynamic_cast<const GradientImage*>(image)) {
    // What reaches from one edge of the screen to the other has no corners.
    return _drawing.Fill(frame, frame.Size.X < SCREEN_WIDTH ? CARD_RADIUS : 0,
                         {Mix(gradient->Corners.TopLeft), Mix(gradient->Corners.BottomLeft)});
  }
  if (place.Role == PartRole::Picture) {
    // An icon of something is called by that, or lies in it.
    const bool saysWhat = !object.Parent() || !SymbolFor(object.Name()).Name.empty();
    return PaintPicture(saysWhat ? object.Name() : object.Parent()->Name(), isPlain, frame);
  }
  if (isPlain && place.TakesPart) return PaintHollow(frame, CARD_RADIUS);
  // A button that code has coloured is as thick as others.
  if (object.Get<Selectable>()) return PaintRaised(COLOURED, frame, CARD_RADIUS);
  _drawing.Fill(frame, frame.Size.X < 1000 ? 12 : 0, _tint);
}

}  // namespace Engine
