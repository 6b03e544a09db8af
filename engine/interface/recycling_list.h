// A scrolling list that keeps a few cells and fills them anew as they come into view.
//
//   _list->UseCells<CreaturePickerCard>();      // in ArrangeTemplate or before Initialise
//   _list->Initialise(*this);                   // this is a RecyclingListSource
//
// Cells are children of the content, one below the other, as wide as the list.
#pragma once
#include <functional>
#include <vector>

#include "engine/interface/scroll_view.h"
#include "engine/scene/template.h"

namespace Engine {

class RecyclingListSource {
 public:
  virtual int32_t GetItemCount() = 0;
  // Fills a cell for an index. The cell is a copy of the list's cell template.
  virtual void SetCell(SceneObject& cell, int32_t index) = 0;

 protected:
  ~RecyclingListSource() = default;
};

class RecyclingList : public ScrollView {
 public:
  RecyclingList();
  void Describe(Fields& fields) override;

  // What cells are copied from.
  Ref<SceneObject> CellTemplate;
  template <class T>
  void UseCells() {
    CellTemplate = Template<T>().Original().Owner();
  }

  // Shows the source's items from the first one. `created` is called once the cells are there and filled.
  void Initialise(RecyclingListSource& source, const std::function<void()>& created = nullptr);
  // Asks for the count again, and fills the cells from the first item on.
  void ReloadData() { StopMovement(), Reload(0); }
  // The same from where the list has been scrolled to, or is gliding.
  void ReloadInPlace() { Reload(Content ? Content->AnchoredPosition().Y : 0); }

  // There are at least as many cells as this, if there are as many items.
  int32_t MinimumPoolSize = 10;
  float Spacing = 8;

  // The cells that show an item now, in no fixed order.
  std::vector<SceneObject*> Cells() const;

 protected:
  void OnLateFrame() override;

 private:
  struct Cell {
    Ref<SceneObject> Object;
    int32_t Index = -1;
  };
  float CellHeight() const;
  void Reload(float scrolled);
  void Resize(int32_t count, float scrolled);
  void MakeCells(int32_t count);
  void FillCellsInView();
  void Show(Cell& cell, int32_t index);

  RecyclingListSource* _source = nullptr;
  Ref<Component> _sourceLives;  // the source, when it is a component
  bool _sourceIsComponent = false;
  int32_t _count = 0;
  std::vector<Cell> _cells;
};

}  // namespace Engine
