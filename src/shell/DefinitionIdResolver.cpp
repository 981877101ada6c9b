#include "shell/DefinitionIdResolver.h"

#include "definitions/Types.h"
#include "engine/core/FieldWalk.h"
#include "engine/core/Text.h"
#include "shell/DefinitionsHolder.h"

namespace shell {

namespace {

// Follows a path of fields, which never leads through a list.
class PathWalk final : public FieldWalk {
public:
    explicit PathWalk(std::vector<std::string_view> path) : _path(std::move(path)) {}

    bool IsThere() const { return _steps == _path.size() && !_isEmpty; }
    std::optional<std::vector<std::string>> keys;  // when the path leads to a map

protected:
    bool Enter(std::string_view name) override {
        if (_steps == _path.size() && keys && !_isOver) {
            keys->emplace_back(name);
        }
        if (_isOver || _steps == _path.size() || name != _path[_steps]) {
            return false;
        }
        ++_steps;
        return true;
    }
    // The walk is over when it leaves a field: the path has ended there, or doesn't go on.
    void Leave() override { _isOver = true; }

    std::optional<std::size_t> List(std::size_t) override {
        _isOver = true;
        return {};
    }
    std::optional<std::vector<std::string>> Keys() override {
        if (_steps == _path.size() && !_isOver) {
            keys.emplace();
        }
        return {};
    }
    Inside Content(bool empty) override {
        _isEmpty = empty;
        return Inside::Same;
    }
    std::optional<Pointee> Pointer(ClassId, const std::type_info* exact, void* object) override {
        const Type* type = exact ? definitions::DataTypes().Find(*exact) : nullptr;
        _isEmpty = !exact;
        if (type && type->visit) {
            type->visit(object, *this);
        }
        return {};
    }

private:
    const std::vector<std::string_view> _path;
    std::size_t _steps = 0;
    bool _isOver = false;
    bool _isEmpty = false;
};

}  // namespace

std::vector<std::string> DefinitionIdResolver::Get(std::string_view id) const {
    PathWalk walk(Split(id, '.'));
    walk.Visit(_definitions);
    if (!walk.IsThere()) {
        return {"Error, Not found id " + std::string(id)};
    }
    return walk.keys.value_or(
        std::vector<std::string>{"Error, Can't convert to array list " + std::string(id)});
}

}  // namespace shell
