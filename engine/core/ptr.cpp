#include "engine/core/ptr.h"

namespace Engine {
namespace {

// Stands before the object, which it destroys when its last owner goes.
struct alignas(std::max_align_t) Block {
  ~Block() {
    if (Destroy) Destroy(Object());
  }
  void* Object() { return this + 1; }

  void (*Destroy)(void* object) = nullptr;
};

// Allocates some bytes more than asked for.
template <class T>
struct LongerAllocator {
  using value_type = T;

  explicit LongerAllocator(size_t more) : More(more) {}
  template <class U>
  LongerAllocator(const LongerAllocator<U>& other) : More(other.More) {}
  T* allocate(size_t count) { return static_cast<T*>(::operator new(count * sizeof(T) + More)); }
  void deallocate(T* memory, size_t) { ::operator delete(memory); }
  bool operator==(const LongerAllocator&) const = default;

  size_t More;
};

}  // namespace

SharedMemory::SharedMemory(size_t size) {
  std::shared_ptr<Block> block = std::allocate_shared<Block>(LongerAllocator<Block>(size));
  _address = block->Object();
  _block = std::move(block);
}

std::shared_ptr<const void> SharedMemory::Keep(void (*destroy)(void* object)) && {
  static_cast<Block*>(_block.get())->Destroy = destroy;
  return std::move(_block);
}

}  // namespace Engine
