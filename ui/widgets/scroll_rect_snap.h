// Scroll views that bring one of their elements into place. Elements are the children of the content, in a
// row or in a column.
//
// ScrollRectSnap, which turns the pages of the main menu, is in ui/main_menu/main_menu_pager.h.
#pragma once
#include <functional>
#include <optional>

#include "engine/animation/curve.h"
#include "engine/interface/button.h"
#include "engine/scene/routine.h"
#include "ui/widgets/scroll_rect_nested.h"

namespace Zal {

// Beside a scroll view: scrolls it to an element. A focus element that is out of view is pointed to by one of
// two buttons. With a partner, which points to an element of its own, only the nearer one is pointed to when both
// are on the same side.
class HorizontalOrVerticalScrollRectSnap : public Engine::Component {
 public:
  // Where the element comes to stand: at the start of the view, or in its middle. Padding makes room for that
  // at the ends of the list, too.
  enum class CenteredAlignmentType { None, Padding, Scroll };

  void Describe(Engine::Fields& fields) override;

  // Without a curve it jumps. While the list is hidden, it jumps as soon as it is shown.
  void ScrollToElement(int32_t elementIndex, std::optional<Engine::Curve> curve = std::nullopt,
                       std::function<void()> onEnd = nullptr);
  void SetFocusElementIndex(int32_t index);  // -1 for none

  CenteredAlignmentType Alignment = CenteredAlignmentType::None;
  Engine::Ref<Engine::Button> MinButton, MaxButton;
  Engine::Ref<HorizontalOrVerticalScrollRectSnap> SnapPartner;
  bool HasPriority = false;

 private:
  void OnEnabled() override;

  Engine::ScrollView& View() const { return Sibling<Engine::ScrollView>(); }
  Engine::Routine Scroll(float from, float to, Engine::Curve curve);
  void End();
  void MakeRoomAtEnds(const Engine::RectTransform& element);
  void UpdateButtons();
  bool IsFocusVisible() const;
  int32_t MostCentredElement() const;

  int32_t _pendingScrollElementIndex = -1, _focusElementIndex = -1;
  std::function<void()> _onEnd;
};

// Scrolls the list around an element of any depth, until that stands in the middle of what is seen of it, or the list is gone:
//
//   Start(GlideIntoView(Engine::RectOf(*_row)));
Engine::Routine GlideIntoView(Engine::Ref<Engine::RectTransform> element, float seconds = 0.5f);

// A row that comes to rest at the element nearest to where the player's drag left it. Use it for whatever one swipes
// through, with BeginAtLeft and SetRowWidth (scrolled_list.h).
class ScrollRectElementSnap : public ScrollRectNestedFade {
 public:
  ScrollRectElementSnap() { ScrollsVertically = false; }
  // Glides there.
  void ScrollToElement(int32_t elementIndex) { _target = elementIndex; }

  void OnBeginDrag(const Engine::PointerEvent& event) override;

 protected:
  void OnLateFrame() override;

 private:
  int32_t NearestElement() const;

  int32_t _target = -1;  // while it scrolls there
};

}  // namespace Zal
