// A long list in sections. Each item has an element with its place in the list, but only elements in view
// have a cell, which is filled anew each time:
//
//   fields("_creatures", _creatures);                     // a Ref<VirtualCanvasView>
//   _creatures->MakeRoots(2);                             // in ArrangeTemplate: sections
//   _creatures->UseCells<CreatureCard>();
//
//   _listeners.Add(_creatures->IndexVisibilityChanged, this, &RosterScreen::Fill);
//   _creatures->SetTitle(0, Localize("IDS_MY_TEAM"));
//   _creatures->SetCount(0, team.size());
//   _creatures->UpdateVisibility(true);                   // the items have changed: fills all cells in view
//
//   void RosterScreen::Fill(int32_t section, int32_t index, VirtualElementView& element) {
//     if (element.IsVisible) element.Cell().Get<CreatureCard>()->Show(_sections[section][index]);
//   }
//
// For a plain list of rows there is Engine::RecyclingList.
#pragma once
#include <vector>

#include "base/toolbox/generic_pool.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "ui/widgets/scroll_rect_nested.h"

namespace Zal {

// The place of one item.
class VirtualElementView final : public Engine::Component {
 public:
  bool IsVisible = false;
  int32_t RootIndex = 0;

  // What shows the item while it is visible; throws when the list has no cells.
  Engine::SceneObject& Cell() const { return *_cell; }
  bool HasCell() const { return bool(_cell); }
  // For a list without cells: moves something of one's own to this place.
  void SetChildElement(Engine::SceneObject& child);

 private:
  friend class VirtualCanvasView;
  Engine::Ref<Engine::SceneObject> _cell;
};

class VirtualCanvasView : public ScrollRectNested {
 public:
  using Element = Engine::Ref<VirtualElementView>;

  VirtualCanvasView() { ScrollsHorizontally = false; }
  void Describe(Engine::Fields& fields) override;

  // --- For the template
  void MakeRoots(int32_t count);
  template <class T>
  void UseCells() {
    _cellTemplate = Engine::Template<T>().Original().Owner();
  }

  // --- Sections
  int32_t RootCount() const { return static_cast<int32_t>(_roots.size()); }
  // Stands above the section; an empty one takes no room.
  void SetTitle(int32_t rootIndex, const std::string& title);
  Engine::Text& Title(int32_t rootIndex) const { return *_roots.at(rootIndex).Title; }
  // Adds elements to the end of a section, or removes its last ones.
  void SetCount(int32_t rootIndex, int32_t count);
  void Clear();
  // As big as a cell, unless set.
  void SetElementSize(Engine::Vector2 size);

  // An element comes into view or leaves it, with the number of its section and its place there.
  Engine::Event<int32_t, int32_t, VirtualElementView&> IndexVisibilityChanged;
  // An element is about to go. Its number is the last one of its section.
  Engine::Event<int32_t, int32_t, VirtualElementView&> IndexRemoved;
  // Tells of changes; when forced, of every element, changed or not. Runs by itself each frame, unforced.
  void UpdateVisibility(bool forceUpdate);

 protected:
  void OnCreated() override;
  void OnLateFrame() override;

 private:
  struct Root {
    void Describe(Engine::Fields& fields);
    Engine::Ref<Engine::Text> Title;
    Engine::Ref<Engine::SceneObject> Place;
  };

  Element CreateElement(int32_t rootIndex);
  void ShowElement(VirtualElementView& element, bool isVisible);
  void RebuildLayout();

  std::vector<Root> _roots;
  Engine::Ref<Engine::SceneObject> _cellTemplate;
  Engine::Vector2 _elementSize{200, 200};
  std::vector<std::vector<Element>> _elements;             // of each section, in order
  std::vector<Orvex::GenericPool<Element>> _elementPools;  // for each section
  std::unique_ptr<Orvex::GenericPool<Engine::Ref<Engine::SceneObject>>> _cells;
};

}  // namespace Zal
