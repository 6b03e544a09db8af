// The page on which every developers' menu is shown, over everything else in the game.
#pragma once
#include <map>
#include <optional>

#include "devtools/framework/debug_row.h"
#include "engine/interface/scroll_view.h"
#include "ui/shell/input_block.h"
#include "ui/shell/open_panel.h"
#include "ui/widgets/rows.h"

namespace Zal {

class DebugMenuPage : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Lists what is shown, whenever it is shown anew.
  using List = std::function<void(DebugMenu&)>;
  // Who comes back to a menu finds it scrolled as he left it.
  enum class Begin { AtTop, WhereLeft };
  void Open(const std::string& title, List list, const Engine::Ptr<Parameters>& arguments, Begin begin);
  void Close() { Owner().SetActive(false); }
  const Engine::Ptr<Parameters>& Arguments() const { return _arguments; }
  // What came of a cheat.
  void Tell(const std::string& message) { _message->SetText(message); }
  // At once, instead of with the next half second.
  void Refresh();

  // For tests: the row of a label, or none.
  Engine::Ref<DebugRow> FindRow(const std::string& label) const;
  size_t RowCount() const { return _rows.Count(); }
  DebugRow& Row(size_t place) const { return _rows[place]; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;
  void OpenChoice(const DebugEntry& choice);
  void ListOptions(DebugMenu& menu);
  void CloseChoice();
  void GoBack();

  struct OpenedChoice {
    std::string Label, Search;
    std::vector<DebugOption> Options;
    std::function<void(const std::string&)> Choose;
    float OpenedAt = 1;  // how far the menu was scrolled
  };

  Engine::Ref<Engine::SceneObject> _panel, _answer;
  Engine::Ref<Engine::Text> _title, _account, _message;
  Engine::Ref<Engine::SceneObject> _list;
  Engine::Ref<Engine::Button> _backButton, _closeButton;
  Rows<DebugRow> _rows{_list};
  List _entries;
  Engine::Ptr<Parameters> _arguments;
  DebugMenu::Kept _kept;
  std::optional<OpenedChoice> _choice;
  std::optional<FreeInput> _free;
  OpenPanel _open;
  float _sinceRefresh = 0;
  // 1 is the top. It takes some frames until rows and page have their heights.
  struct Scroll {
    float Place = 1;
    int FramesLeft = 4;
  };
  Scroll _scrollTo;
  std::map<std::string, float> _left;  // where, by the menus' titles
};

}  // namespace Zal
