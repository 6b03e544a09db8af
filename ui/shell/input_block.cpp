#include "ui/shell/input_block.h"

#include "ui/shell/ui_manager.h"

namespace Zal {

namespace {

struct Block {
  explicit Block(const std::string& reason) : Name(reason + " " + std::to_string(++count)) {}
  ~Block() {
    if (UIManager::IsValid()) UIManager::Instance().Unblock(Name);
  }
  Block(const Block&) = delete;
  Block& operator=(const Block&) = delete;

  const std::string Name;
  static inline int64_t count = 0;
};

}  // namespace

InputBlock::InputBlock(const std::string& reason, const std::vector<std::string_view>& layers) {
  const auto block = std::make_shared<const Block>(reason);
  UIManager::Instance().Block(block->Name, layers);
  _block = block;
}

FreeInput::FreeInput() : _manager(UIManager::IsValid() ? &UIManager::Instance() : nullptr) {
  if (_manager) _manager->SetAsideBlocks(1);
}
FreeInput::~FreeInput() {
  if (_manager) _manager->SetAsideBlocks(-1);
}

}  // namespace Zal
