// The part of the creature's sheet that scrolls: the creature's stage, and the sections below it.
//
//   SheetColumn::Instance().Refresh();      // when a section's folder has changed the creature
#pragma once
#include "creatures/forward.h"
#include "creatures/sheet/parts/sheet_sections.h"
#include "engine/interface/scroll_view.h"

namespace Zal {

class SheetColumn : public ComponentSingleton<SheetColumn> {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // Brings all sections up to date. Upgrades of the creature do so by themselves.
  void Refresh();
  // Brings the first section of this place into view. Answers whether the sheet shows one.
  bool GlideToSection(SheetPlace place);
  // How far the player has scrolled down.
  float Scrolled() const { return _scrollRect->Content->AnchoredPosition().Y; }
  // Of what lies over the column's upper edge meanwhile. Sections glide to below it.
  static constexpr float TITLE_HEIGHT = 150;
  // What stands above the sections.
  void SetHead(const std::vector<Engine::SceneObject*>& parts);

 private:
  struct Section {
    SheetPlace Place;
    Engine::Ref<SheetSection> Shown;
  };

  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override { Arrange(); }

  void Arrange();
  void ScrollToTop();
  void SnapTo(CharacterSheetSection section);
  Engine::Routine GlideTo(float top);

  Engine::Ref<Engine::ScrollView> _scrollRect;
  std::vector<Section> _sections;
};

}  // namespace Zal
