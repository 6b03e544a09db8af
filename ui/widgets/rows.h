// The rows of a short list, one for each entry, below an object of the screen:
//
//   Ref<SceneObject> _list;                                                            // a field
//   Rows<MailRow> _mails{_list};                                                       // none
//   _mails.Show(mails, [this](MailRow& row, const Ptr<Mail>& mail) { row.Show(*mail); });
//
// Rows are kept and filled again: fill sets all that a row can show and do. Long lists want a VirtualCanvasView.
#pragma once
#include <ranges>
#include <vector>

#include "engine/scene/template.h"

namespace Zal {

template <class Row>
class Rows {
 public:
  explicit Rows(const Engine::Ref<Engine::SceneObject>& parent) : _parent(parent) {}
  explicit Rows(Engine::Ref<Engine::SceneObject>&&) = delete;

  template <std::ranges::input_range Entries, class Fill>
  void Show(Entries&& entries, const Fill& fill) {
    _count = 0;
    for (auto&& entry : entries) fill(Next(), entry);
    for (size_t i = _count; i < _rows.size(); i++) _rows[i]->Owner().SetActive(false);
  }
  size_t Count() const { return _count; }
  Row& operator[](size_t place) const { return *_rows[place]; }

 private:
  Row& Next() {
    if (_count == _rows.size())
      _rows.emplace_back(Engine::Instantiate(Engine::Template<Row>(), _parent.Get()));
    Row& row = *_rows[_count++];
    row.Owner().SetActive(true);
    return row;
  }

  const Engine::Ref<Engine::SceneObject>& _parent;
  std::vector<Engine::Ref<Row>> _rows;
  size_t _count = 0;
};

}  // namespace Zal
