#pragma once

template<class T>
class LinkedList;

// The base of a T that can be in a LinkedList<T>. Joining and leaving allocate nothing, and an object leaves
// its list when it is destroyed.
template<class T>
class Linked {
public:
    Linked() = default;
    Linked(const Linked&) = delete;
    Linked& operator=(const Linked&) = delete;

protected:
    ~Linked() { Leave(); }

    void Leave() {
        if (_next) {
            _previous->_next = _next;
            _next->_previous = _previous;
            _previous = _next = nullptr;
        }
    }

private:
    friend LinkedList<T>;

    Linked* _previous = nullptr;
    Linked* _next = nullptr;
};

// A list that owns nothing: its members link to each other. Each is in one list at most.
template<class T>
class LinkedList {
public:
    LinkedList() { _ends._previous = _ends._next = &_ends; }
    ~LinkedList() {
        while (!Empty()) {
            _ends._next->Leave();
        }
    }

    bool Empty() const { return _ends._next == &_ends; }

    void Add(T& member) { Insert(member, _ends); }

    T& TakeFirst() { return Take(*_ends._next); }
    T& TakeLast() { return Take(*_ends._previous); }

    // Puts all members of the other list before those of this one.
    void TakeAll(LinkedList& other) {
        for (Linked<T>* place = _ends._next; !other.Empty();) {
            Insert(other.TakeFirst(), *place);
        }
    }

    // The call may take the member it is given out of the list.
    template<class F>
    void Each(F call) {
        for (Linked<T>* member = _ends._next; member != &_ends;) {
            Linked<T>* next = member->_next;
            call(static_cast<T&>(*member));
            member = next;
        }
    }

private:
    static void Insert(Linked<T>& member, Linked<T>& before) {
        member.Leave();
        member._previous = before._previous;
        member._next = &before;
        member._previous->_next = before._previous = &member;
    }

    static T& Take(Linked<T>& member) {
        member.Leave();
        return static_cast<T&>(member);
    }

    Linked<T> _ends;  // its neighbours are the first and the last member
};
