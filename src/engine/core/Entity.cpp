/*
 * Hands out the memory of entities and keeps the marks in front of them readable after their end.
 * A request takes a free block of its size class if there is one, otherwise a piece of a chunk or,
 * when large, memory from the system. Deleting raises both counters and puts the block back into
 * its class, so an old reference meets a changed number. Failure texts and identities are made
 * here too.
 */
#include "engine/core/Entity.h"

#include <cstdlib>
#include <new>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Log.h"
#include "engine/core/Object.h"

#if defined(__SANITIZE_ADDRESS__)
#include <sanitizer/asan_interface.h>
#else
#define ASAN_POISON_MEMORY_REGION(at, size) ((void)(at), (void)(size))
#define ASAN_UNPOISON_MEMORY_REGION(at, size) ((void)(at), (void)(size))
#endif

namespace engine {
namespace {

constexpr size_t kUnit = 16;          // bytes; memory comes in multiples of it
constexpr size_t kClasses = 256;      // blocks up to 4 KB are pooled by size
constexpr size_t kChunk = 64 * 1024;  // taken from the system at once

struct FreeBlock {
  FreeBlock* next;
};
FreeBlock* freeBlocks[kClasses];
std::unordered_map<size_t, std::vector<void*>>& LargeBlocks() {
  static auto* blocks = new std::unordered_map<size_t, std::vector<void*>>;
  return *blocks;
}
char* chunk = nullptr;
size_t chunkLeft = 0;

void* Carve(size_t size) {
  if (chunkLeft < size) {
    static auto* chunks = new std::vector<char*>;  // for leak checks, which don't look into free blocks
    chunk = static_cast<char*>(std::aligned_alloc(kUnit, kChunk));
    if (!chunk) throw std::bad_alloc();
    chunks->push_back(chunk);
    chunkLeft = kChunk;
  }
  void* block = chunk;
  chunk += size;
  chunkLeft -= size;
  return block;
}

}  // namespace

void* Entity::operator new(size_t size) {
  // Room for the mark is added, then rounded up: 40 bytes need (40 + 16 + 15) / 16 = 4 units,
  // which is 64 bytes.
  size_t units = (size + sizeof(EntityMark) + kUnit - 1) / kUnit;
  void* body;
  if (units < kClasses && freeBlocks[units]) {
    body = freeBlocks[units];
    // Must come before the next line, which reads the link inside the block.
    ASAN_UNPOISON_MEMORY_REGION(body, units * kUnit - sizeof(EntityMark));
    freeBlocks[units] = freeBlocks[units]->next;
    return body;
  }
  if (units >= kClasses) {
    auto& free = LargeBlocks()[units];
    if (!free.empty()) {
      body = free.back();
      free.pop_back();
      return body;
    }
  }
  void* block = units < kClasses ? Carve(units * kUnit) : std::aligned_alloc(kUnit, units * kUnit);
  if (!block) throw std::bad_alloc();
  // Only fresh memory gets a new mark. A reused block keeps its counts, since starting at 0 again
  // could make an old reference match the new entity. The class is noted because delete is not
  // told the size.
  auto* mark = new (block) EntityMark;
  mark->block = units;
  return mark + 1;
}

void Entity::operator delete(void* body) {
  if (!body) return;
  EntityMark& mark = *(static_cast<EntityMark*>(body) - 1);
  mark.serial++;
  mark.life++;
  if (mark.block >= kClasses) {
    LargeBlocks()[mark.block].push_back(body);
    return;
  }
  auto* free = static_cast<FreeBlock*>(body);
  free->next = freeBlocks[mark.block];
  freeBlocks[mark.block] = free;
  // The mark stays readable, as references still compare their stamp with it.
  ASAN_POISON_MEMORY_REGION(body, mark.block * kUnit - sizeof(EntityMark));
}

void ThrowEmptyReference(const char* function) {
  std::string_view text = function;  // "... [with T = Vastel::UBase; ...]"
  size_t from = text.find("T = ");
  text = from == text.npos ? "something" : text.substr(from + 4);
  throw EmptyReference("empty reference to " + std::string(text.substr(0, text.find_first_of(";]"))));
}

uint64_t NewIdentity() {
  static uint64_t last = 0;
  return ++last;
}

// Call it only inside a catch block: the bare throw below needs a current exception. A null entity
// leaves the path empty.
void ReportFailure(const char* where, const Entity* entity) {
  std::string path;
  if (auto* component = dynamic_cast<const Component*>(entity)) path = component->object->Path() + ": ";
  else if (auto* object = dynamic_cast<const SceneObject*>(entity)) path = object->Path() + ": ";
  try {
    throw;
  } catch (const std::exception& e) {
    LogError("{0}{1} failed: {2}", path, where, e.what());
  } catch (...) {
    LogError("{0}{1} failed", path, where);
  }
}

}  // namespace engine
