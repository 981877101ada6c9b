#pragma once

#include "engine/core/Fields.h"

// Goes through all fields of an object and does nothing: a base for classes that look for something in them.
class FieldWalk : public Fields {
public:
    void Bool(bool&) override {}
    void Whole(std::int64_t&, std::int64_t, std::int64_t) override {}
    void Real(double&, double) override {}
    void Text(std::string&) override {}
    void Enum(std::int64_t&, std::span<const EnumName>) override {}
    void Big(BigInt&) override {}
    void Date(DateTime&) override {}
    void Span(Duration&) override {}
    void Tint(Color&) override {}
    bool Other(ClassId, void*) override { return false; }

protected:
    bool Enter(std::string_view) override { return true; }
    void Leave() override {}
    bool Record() override { return true; }
    void Numbers(std::span<double>, Together) override {}
    std::optional<std::size_t> List(std::size_t) override { return std::nullopt; }
    void Item(std::size_t) override {}
    std::optional<std::vector<std::string>> Keys() override { return std::nullopt; }
    Inside Content(bool) override { return Inside::Same; }
    std::optional<Pointee> Pointer(ClassId, const std::type_info*, void*) override { return std::nullopt; }
};
