// The card of a creature: its portrait on a ground in the colour of its rarity, the bar or the
// line below it, and marks on its corners. It shows what it is told to; BaseIconController and its states
// decide that. A screen that only wants to show a species can do without them:
//
//   fields("_card", _card);                              // a Ref<CreatureCard>
//   _card->ShowSpecies(*species, CardLook::Owned);
#pragma once
#include "creatures/cards/card_icons.h"
#include "creatures/cards/icon_exp_bar.h"
#include "creatures/cards/icon_text_bar.h"
#include "creatures/cards/object_scaler.h"
#include "creatures/cards/tap_and_hold.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "ui/widgets/previews/bookmark_icon.h"

namespace Zal {

// What the player has of the species.
enum class CardLook { Owned, NotOwned, Locked, Unknown };

class CreatureCard : public Engine::Component {
 public:
  static constexpr float WIDTH = 236, HEIGHT = 290;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The portrait comes from its bundle a moment later. Of several that were asked for, the last one counts.
  void ShowSpecies(const CreatureStaticData& species, CardLook look);
  void ShowSpecies(const CreatureStaticData& species, CardLook look, const AssetIdentifier& portrait);
  void ClearPortrait();
  bool IsPortraitComing() const { return !_assetName.empty() && !_image->Sprite; }

  Engine::Ref<Engine::Button> Button;
  Engine::Ref<Engine::CanvasGroup> Group;  // fades the card
  Engine::Ref<Zal::TapAndHold> TapAndHold;
  Engine::Ref<ObjectScaler> Scaler;

  // --- Below the portrait: one of these at a time
  Engine::Ref<IconExpBar> ExpBar;
  Engine::Ref<IconTextBar> TextBar;
  Engine::Ref<Engine::Text> LevelText;  // a plate that says one thing

  // --- Marks, hidden until somebody shows them
  Engine::Ref<CreatureClassIcon> ClassIcon;
  Engine::Ref<CreatureTimeActiveIcon> TimeActiveIcon;
  Engine::Ref<Engine::Image> SanctuaryIcon;
  Engine::Ref<Engine::Image> TeamRuleIcon;
  Engine::Ref<Engine::Image> HybridIcon;
  Engine::Ref<BookmarkIcon> Bookmark;  // by itself, with the species
  Engine::Ref<Engine::GradientImage> DiscountBadge;
  Engine::Ref<Engine::Text> DiscountText;
  Engine::Ref<Engine::GradientImage> Restriction;  // darkens the card
  Engine::Ref<Engine::Image> Glow;                 // around the card

  enum class Line { None, Exp, Text, Level };
  void ShowLine(Line line);

 private:
  Engine::Ref<Engine::GradientImage> _rim, _ground, _footer;
  Engine::Ref<Engine::Image> _image;
  Engine::Ref<Engine::Text> _unknown;
  std::string _assetName;  // the portrait that is on its way or shown; empty for none
};

}  // namespace Zal
