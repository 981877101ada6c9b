#pragma once

#include "engine/core/Expect.h"
#include "persistence/ProfileData.h"
#include "persistence/SerializationTag.h"

#include <typeinfo>

namespace persistence {

// Among the segments of a scope, those with the smaller number come first.
enum class SerializationPriority { CoreModule = 0, GameModule = 1000, Client = 10000 };

// Copies one part of the game into its segment of the profile, and back.
class IProfileSegmentSerializer {
public:
    virtual ~IProfileSegmentSerializer() = default;

    virtual const std::type_info& DataType() const = 0;
    virtual SerializationScope Scope() const = 0;
    virtual SerializationPriority Priority() const { return SerializationPriority::Client; }

    // Whether the player takes it along into the next city.
    virtual bool IsTransferData() const { return false; }

    virtual std::shared_ptr<IProfileSegmentData> Serialize() = 0;  // null: there is nothing to save
    virtual void Deserialize(const std::shared_ptr<IProfileSegmentData>& data) = 0;
};

// For a segment of the class T. The profile keeps the very object that these two functions return and take.
template<class T>
class ProfileSegmentSerializer : public IProfileSegmentSerializer {
public:
    using KnownAs = IProfileSegmentSerializer;

    const std::type_info& DataType() const final { return typeid(T); }
    std::shared_ptr<IProfileSegmentData> Serialize() final { return DoSerialize(); }
    void Deserialize(const std::shared_ptr<IProfileSegmentData>& data) final {
        const std::shared_ptr<T> typed = std::dynamic_pointer_cast<T>(data);
        Expect(typed != nullptr, "a serializer is given its own kind of data");
        DoDeserialize(typed);
    }

protected:
    virtual std::shared_ptr<T> DoSerialize() = 0;
    virtual void DoDeserialize(const std::shared_ptr<T>& data) = 0;
};

}  // namespace persistence
