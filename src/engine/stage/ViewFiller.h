#pragma once

#include "engine/core/Fields.h"
#include "engine/stage/Object.h"
#include "engine/stage/ViewBuilder.h"

#include <string>
#include <string_view>
#include <vector>

// A field that names another object of the same view file. Unless the file says otherwise it is the object
// with the same name as the field, so that hardly anything has to be wired.
//
//     f("_closeBtn", _closeBtn);    // a Ref<Button>, Ref<Object> or Ref to any other component or interface
struct ViewReference {
    bool (*bind)(void* reference, Object& object);  // false when the object lacks the component
    void* reference;
    bool optional;
    ClassId id;               // of the component
    std::string_view wanted;  // the same for messages
};

// Gives an object to a required reference that has found none. Even that object may lack the component.
using StandIn = Callback<Object&(ClassId id)>;

template<class T>
ViewReference ReferenceTo(Ref<T>& reference, bool optional) {
    return {[](void* place, Object& object) {
                if constexpr (std::is_same_v<T, Object>) {
                    *static_cast<Ref<T>*>(place) = object;
                    return true;
                } else {
                    T* found = object.Find<T>();
                    *static_cast<Ref<T>*>(place) = found;
                    return found != nullptr;
                }
            },
            &reference, optional, IdOf<T>(), CompilerName<T>()};
}

template<class T>
void VisitField(Fields& fields, Ref<T>& reference) {
    ViewReference named = ReferenceTo(reference, false);
    fields.Other(IdOf<ViewReference>(), &named);
}

// A reference that a view file may leave out.
template<class T>
class OptionalRef : public Ref<T> {
public:
    using Ref<T>::Ref;
};
template<class T>
void VisitField(Fields& fields, OptionalRef<T>& reference) {
    ViewReference named = ReferenceTo<T>(reference, true);
    fields.Other(IdOf<ViewReference>(), &named);
}

// Fills the fields of a component with what its line in the view file says.
class ViewFiller final : public Fields {
public:
    ViewFiller(const ViewComponent& component, const StandIn& standIn, Mistakes& mistakes);

    void Bool(bool& value) override;
    void Whole(std::int64_t& value, std::int64_t least, std::int64_t most) override;
    void Real(double& value, double most) override;
    void Text(std::string& value) override;
    void Enum(std::int64_t& value, std::span<const EnumName> names) override;
    void Big(BigInt& value) override;
    void Date(DateTime& value) override;
    void Span(Duration& value) override;
    void Tint(Color& value) override;
    bool Other(ClassId kind, void* value) override;

    // Words of the line that no field has taken.
    void ReportUnknown();

protected:
    bool Enter(std::string_view name) override;
    void Leave() override { _open.pop_back(); }
    bool Record() override;
    void Numbers(std::span<double> values, Together how) override;
    std::optional<std::size_t> List(std::size_t size) override;
    void Item(std::size_t index) override;
    std::optional<std::vector<std::string>> Keys() override;
    Inside Content(bool) override { return Given() ? Inside::New : Inside::Same; }
    std::optional<Pointee> Pointer(ClassId, const std::type_info*, void*) override;

private:
    using KeyList = std::vector<ViewLine::Key>;
    struct Open {
        std::string name;
        std::string text;  // what the file says
        bool given = false;
        const KeyList* keys = nullptr;             // of the record whose members come next
        std::vector<const KeyList*> records = {};  // of a list
    };

    void Wrong(const std::string& what, std::string_view given = "",
               std::span<const std::string_view> known = {});  // the words that could have been meant
    const std::string* Given() const { return _open.back().given ? &_open.back().text : nullptr; }

    void ReportMissing(const std::string& name, const ViewReference& reference, bool isThere);

    const ViewComponent& _component;
    const StandIn& _standIn;
    Mistakes& _mistakes;
    std::vector<Open> _open;
    std::vector<std::string> _known;
};
