// All chapters of the campaign side by side, to be swiped through. A tap on one opens its map, on the one whose map is open the
// list of all with their courses. Arrows lead to the open one, and in gold to one in which missions were skipped.
#pragma once
#include "features/campaign/chapter_row.h"
#include "ui/widgets/rows.h"
#include "ui/widgets/scroll_rect_snap.h"

namespace Zal {

class ChapterStrip : public Engine::Component {
 public:
  static constexpr float HEIGHT = ChapterRow::HEIGHT;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // As the player's progress is now, with the chapter whose map is open in the middle.
  void Refresh();

 private:
  using Arrow = Engine::Ref<Engine::Button>;
  using Guide = Engine::Ref<HorizontalOrVerticalScrollRectSnap>;

  void OnCreated() override;
  void OnEnabled() override;
  Guide AddGuide(const Arrow& left, const Arrow& right) const;

  Engine::Ref<ScrollRectElementSnap> _view;
  Arrow _openLeftButton, _openRightButton, _skippedLeftButton, _skippedRightButton;
  Engine::Ref<Engine::SceneObject> _chapters;
  Rows<ChapterRow> _rows{_chapters};
  Guide _toOpen, _toSkipped;
  int32_t _open = -1, _skipped = -1;
};

}  // namespace Zal
